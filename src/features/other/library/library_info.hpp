#pragma once
#include "core/records/library.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "views/units/parsed_data_servant.hpp"

/// One entry of the collection.
struct LibraryInfo {
    using GET_DIV = API_library_getList::GET_DIV;

    explicit LibraryInfo(const API_library_getList::LibInfo& entry)
        : GetDiv(GET_DIV(entry.GET_DIV)), LibNumber(entry.LIBRARY_NUMBER),
          ServantData(entry.charaInfo ? std::make_shared<ParsedData_ServantUniq>(entry.charaInfo) : nullptr) {}

    const GET_DIV GetDiv;
    const int LibNumber;
    const Ref<ParsedData_ServantUniq> ServantData; ///< none: the town tells nothing of it yet
};

/// Hands a page some entries.
struct LibrarySender : TQUIContentBase::SenderBase {
    List<LibraryInfo> list;
};
