#pragma once
#include "views/emblem/emblem_parts.hpp"
#include <array>

/// A part as the editor offers it: in one of its colours.
struct EmblemParts_Editor : EmblemParts {
    List<API_emblem_getEmblem::colorInfo> PartsColorList;
    int PartsSelectedColorType = 0; ///< 1 to 4; 0 for a part with one colouring
    bool PartsIsActive = false;     ///< it stands in a layer

    /// None when the part hasn't that colour.
    const API_emblem_getEmblem::colorInfo* ColorInfo(int colorType) const;
    int CurrentPartItemCode() const;
    std::string CurrentPartResID() const;
};

struct EmblemPartsMapper_Editor {
    /// In the first of its colours.
    static Ref<EmblemParts_Editor> ToEmblemParts_Editor(const API_emblem_getEmblem::partsInfo&);
};

/// An emblem while it is edited, and the parts that the player has.
class EmblemDraft {
public:
    using Part = Ref<EmblemParts_Editor>;
    /// The front one first. None: an empty layer.
    using Layers = std::array<Part, std::size(EmblemParts::TYPES)>;

    /// A layer that shows none of his parts is empty; of an id that can't be read, all are.
    explicit EmblemDraft(const API_emblem_getEmblem::result&);

    const Layers& EditLayerInfoList() const { return _layers; }
    /// The one of this type, or none.
    Part LayerOf(EmblemParts::PARTS_TYPE) const;
    /// His parts of one type, in the server's order.
    List<EmblemParts_Editor> PartsList(EmblemParts::PARTS_TYPE) const;

    /// Puts it in place of the layer of its type, or else into the first empty one, if there is one.
    void Pick(const EmblemParts_Editor&);
    /// Colours the layer of this type.
    void Color(EmblemParts::PARTS_TYPE, int colorType);
    void Swap(std::size_t layer, std::size_t other);
    /// Told after each of these.
    const Observable<engine::Unit>& Changed() const { return _changed; }

    /// To be drawn, and to be stored.
    std::vector<Ref<EmblemParts>> Preview() const;
    std::string EmblemID() const;
    /// He may try on any colour, but keep only his own.
    bool HasOnlyOwnedColors() const;

private:
    void update();

    std::vector<Part> _catalogue;
    Layers _layers;
    Subject<> _changed;
};
