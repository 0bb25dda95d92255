// Nothing uses it yet.
#pragma once
#include "resources/loading/tq_data_parser_bundle_info.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"

/// One of the resources' tables as a tool has it while it builds them: in a database of its own, beside the game's.
template <class Parser> class TQDataParser_Builder : public Parser {
public:
    static TQDataParser_Builder& Instance() {
        static TQDataParser_Builder instance;
        return instance;
    }
    std::string DBName() const override { return "resbuild_resource_info"; }
};

using TQDataParser_BuilderResIDInfo = TQDataParser_Builder<TQDataParser_ResIDInfo>;
using TQDataParser_BuilderBundleInfo = TQDataParser_Builder<TQDataParser_BundleInfo>;
