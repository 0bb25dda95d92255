#pragma once
#include "core/settings/settings_asset.hpp"

/// The two projects that packages are built in, and the names of the resource tables.
struct TQResourceBuildSettings : SettingsAsset<TQResourceBuildSettings> {
    static constexpr const char* FileName = "TQResourceBuildSettings";
    static constexpr const char* Extention = ".asset";

    std::string MainBundleSubPathName = "mainV000000";
    std::string SubBundleSubPathName = "subV000000";
    std::string MainBundleHeaderName = "mainBundleHeaderFile"; ///< the manifest's package; empty: no packages
    int MainBundleID = 1;
    std::string SubBundleHeaderName = "subBundleHeaderFile";
    int SubBundleID = 2;
    std::string MainResIDDBName;
    std::string SubResIDDBName;
    std::string ResIDTableName = "RES_ID_INFO_MST";
    std::string BundleInfoTableName = "BUNDLE_INFO_MST";
    std::string resIDBuildRootPath = "Assets/_ApplicationRoot/Resources";
    std::string bundleBuildRootPath = "Assets/_ApplicationRoot/Resources/BundlizeTarget";
    std::string bundleOutputPath = "../MainProjAssetBundle";

    void read(const nlohmann::ordered_json&);
};
