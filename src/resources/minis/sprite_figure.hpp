#pragma once
#include "resources/minis/figure_data.hpp"

/// One part of a `SpriteFigure`, on an object of the part's name.
class FigurePart : public engine::SpritePart {
public:
    /// Its own record: another look changes its cells, and no other figure's.
    AnimationData data;
    bool isSprite = false; ///< a mere joint has no picture
    engine::Blend blend = engine::Blend::Over;

    Pose pose(int frame) const override;
    std::string_view userData(int frame) const override { return data.UserDataAt(frame); }
};

/// The root of a sprite animation in a template: `+ SpriteFigure figure=puppet`. It makes an object for each part.
class SpriteFigure : public engine::SpriteAnimation {
public:
    static void describe(Describe<SpriteFigure>);

    /// The first here or below, with all its parts, also in an object that was never active. None when there is none,
    /// or its data couldn't be read.
    static SpriteFigure* Find(const Object&);

    /// The pictures that its motions were made with on a sheet, in their order.
    const std::vector<KeyFrame::ValueCell::Data>& Cells(int textureNo) const {
        return figure->sheets.at(textureNo).cells;
    }

    void onCreate() override { build(); }

private:
    void build();

    std::shared_ptr<FigureData> figure;
    bool _built = false;
};
