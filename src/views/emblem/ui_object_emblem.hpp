#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "views/emblem/emblem_parts.hpp"

/// A player's emblem: a picture for each layer, as large as the widget of its object. In a page: `NAME 12,14 emblem`.
class UIObject_Emblem : public TQCustomBehaviour {
public:
    using PartsList = std::vector<Ref<EmblemParts>>;

    static void describe(Describe<UIObject_Emblem>) {}

    /// The layers, the top one first. One that is none, or whose picture doesn't come, stays empty.
    ReactiveProperty<PartsList> EmblemPartsList;
    /// Shows the emblem of this id. One that is malformed is logged, and shows nothing.
    void SetEmblemID(std::string_view id);

protected:
    void onStart() override;

private:
    void redraw(const PartsList&);
    std::vector<Handle<Object>> _layers;
};
