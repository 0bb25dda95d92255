// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/panel.hpp"

/// Shows and hides the objects that a template lists, and one panel: for its animations and buttons.
class UIObjectEnableSetter : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectEnableSetter>);
    void SetPanelActive() { setPanel(true); }
    void SetPanelDeActive() { setPanel(false); }
    /// A number that the list lacks does nothing.
    void SetObjectActive(int id) { setObject(id, true); }
    void SetObjectDeActive(int id) { setObject(id, false); }

private:
    void setPanel(bool on);
    void setObject(int id, bool on);
    Handle<engine::UIPanel> _panel;
    std::vector<Handle<Object>> _object;
};
