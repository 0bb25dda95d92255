#pragma once
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"
#include "ui/picture.hpp"

/// So much of a good, as the lists of what the player holds show it.
struct TicketViewCellInfo {
    std::string TicketName, TicketResID;
    int OwnerCount = 0;
    std::string UnitName;

    static Ref<TicketViewCellInfo> Of(std::string name, const std::string& filePath, int count, std::string unit) {
        return std::make_shared<TicketViewCellInfo>(std::move(name), itemIconResID(filePath), count, std::move(unit));
    }
};

class UIObjectCommon_TicketCell : public ListCell<TicketViewCellInfo> {
public:
    static void describe(Describe<UIObjectCommon_TicketCell>);

private:
    void Show(TicketViewCellInfo&) override;

    Handle<UILabel> _ticketNameLabel, _ownerCountLabel;
    Handle<UISprite> _ticketSprite;
};
