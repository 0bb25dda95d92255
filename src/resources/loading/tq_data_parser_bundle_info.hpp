#pragma once
#include "net/database/tq_db_parser_base.hpp"
#include <array>

class TQDataParser_BundleInfo;

/// A package of resources.
class TQParsedInfo_BundleInfo : public TQParsedRow<TQParsedInfo_BundleInfo, TQDataParser_BundleInfo> {
public:
    std::string _bundleName; ///< its file
    std::string _bundleID;   ///< what resources name it by
    int _parentBundle = 0;   ///< its project: the id of the manifest that lists it
    std::string _subFolder;
    bool _isPreLoad = false;
    int _loadMode = 0; ///< `TQAssetBundleLoader::BundleLoadMode`

    static auto columns() {
        using I = TQParsedInfo_BundleInfo;
        return std::array{column<&I::_bundleName>("BUNDLE_NAME"),     column<&I::_bundleID>("BUNDLE_ID"),
                          column<&I::_parentBundle>("PARENT_BUNDLE"), column<&I::_subFolder>("SUB_FOLDER"),
                          column<&I::_isPreLoad>("IS_PRELOAD"),       column<&I::_loadMode>("LOAD_MODE")};
    }
};

class TQDataParser_BundleInfo : public TQDBParserBase<TQDataParser_BundleInfo, TQParsedInfo_BundleInfo> {
public:
    std::string DBName() const override { return "main_resource_info"; }
    std::string TableName() const override { return "BUNDLE_INFO_MST"; }
};
