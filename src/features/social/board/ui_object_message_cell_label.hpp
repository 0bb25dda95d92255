#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/touchable.hpp"

/// Beside a label: shows a whole message as it was written. Only a replay's token becomes a link, if it `hasLinks`.
class UIObject_MessageCellLabel : public TQCustomBehaviour, public engine::UITouchable {
public:
    void SetMessage(const std::string& text, bool hasLinks);

    /// A link was tapped: the id of its battle.
    Subject<int> replayChosen;

private:
    void onClick() override;
};
