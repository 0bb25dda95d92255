#pragma once
#include "pages/tq_ui_content_base.hpp"
#include "views/units/parsed_data_servant.hpp"

// How the deck editor and its two lists of units open one another. Each takes the other's place.

struct UIPageFormation_PartyConstraction_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEFORMATION_PARTYCONSTRACTION";

    explicit UIPageFormation_PartyConstraction_Sender(int heroID, bool isPageChange = false)
        : HeroID(heroID), isPageChange(isPageChange) {}

    int HeroID;
    bool isPageChange; ///< a list has changed the deck: the editor sends it
};

struct UIPageFormation_UnitList_Sender : TQUIContentBase::SenderBase {
    static constexpr const char *RES_ID_SETUNIT = "RES_ID_UIPAGEFORMATION_SETUNIT",
                                *RES_ID_EXCHANGE = "RES_ID_UIPAGEFORMATION_SETUNITEXCHANGE";

    explicit UIPageFormation_UnitList_Sender(int heroID, Ref<ParsedData_ServantUniq> servant = {})
        : HeroID(heroID), _servant(std::move(servant)) {}

    int HeroID;
    Ref<ParsedData_ServantUniq> _servant; ///< who is to be exchanged; none for a free place
};

/// As soon as that page is free.
Routine openDeckEditor(Handle<TQUIContentBase> from, int heroID, bool isPageChange = false);
