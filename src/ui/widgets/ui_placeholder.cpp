#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/label.hpp"

/// A hint over an input: its object shows as long as the input's label is empty.
class UIPlaceholder : public TQCustomBehaviour {
public:
    static void describe(Describe<UIPlaceholder> d) { d.field("mainLabel", &UIPlaceholder::mainLabel); }

protected:
    /// A stream, since that goes on while the object is hidden.
    void onStart() override {
        engine::everyFrame().takeWhile([this] { return bool(mainLabel); }).subscribe(this, [this] {
            object()->setActive(mainLabel->text().empty());
        });
    }

private:
    Handle<engine::UILabel> mainLabel;
};
COMPONENT(UIPlaceholder)
