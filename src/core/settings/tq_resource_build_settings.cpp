#include "core/settings/tq_resource_build_settings.hpp"
#include <nlohmann/json.hpp>

void TQResourceBuildSettings::read(const nlohmann::ordered_json& json) {
    auto take = [&](const char* name, auto& to) { to = json.value(name, to); };
    take("MainBundleSubPathName", MainBundleSubPathName);
    take("SubBundleSubPathName", SubBundleSubPathName);
    take("MainBundleHeaderName", MainBundleHeaderName);
    take("MainBundleID", MainBundleID);
    take("SubBundleHeaderName", SubBundleHeaderName);
    take("SubBundleID", SubBundleID);
    take("MainResIDDBName", MainResIDDBName);
    take("SubResIDDBName", SubResIDDBName);
    take("ResIDTableName", ResIDTableName);
    take("BundleInfoTableName", BundleInfoTableName);
    take("resIDBuildRootPath", resIDBuildRootPath);
    take("bundleBuildRootPath", bundleBuildRootPath);
    take("bundleOutputPath", bundleOutputPath);
}
