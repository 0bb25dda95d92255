#pragma once
#include "net/database/tq_db_parser_base.hpp"
#include <array>

class TQDataParser_ResIDInfo;

/// What a resource id stands for: a file, an asset in a package, or a picture in an atlas.
class TQParsedInfo_ResIDInfo : public TQParsedRow<TQParsedInfo_ResIDInfo, TQDataParser_ResIDInfo> {
public:
    enum PackType : int { None, WidgetAtlas, MultipleSpriteAtlas };

    std::string _resId;
    std::string _resourceName; ///< in its package or atlas
    std::string _resourcePath; ///< among the built-in resources
    std::string _bundleName;   ///< the id of its package; empty: none
    bool _isForceBundle = false;
    std::string _packName; ///< its atlas's id without "RES_ID_"; empty: none
    PackType _packType = None;

    /// Does its package count, as the settings stand?
    bool isLoadFromAssetBundle() const;

    static auto columns() {
        using I = TQParsedInfo_ResIDInfo;
        return std::array{column<&I::_resId>("RES_ID"),
                          column<&I::_resourceName>("RESOURCE_NAME"),
                          column<&I::_resourcePath>("RESOURCE_PATH"),
                          column<&I::_bundleName>("BUNDLE_NAME"),
                          column<&I::_isForceBundle>("IS_FORCE_BUNDLE"),
                          column<&I::_packName>("PACK_NAME"),
                          column<&I::_packType>("PACK_TYPE")};
    }
};

class TQDataParser_ResIDInfo : public TQDBParserBase<TQDataParser_ResIDInfo, TQParsedInfo_ResIDInfo> {
public:
    std::string DBName() const override { return "main_resource_info"; }
    std::string TableName() const override { return "RES_ID_INFO_MST"; }
};
