#include "resources/minis/sprite_figure.hpp"
#include "engine/draw/assets.hpp"

COMPONENT(FigurePart)
COMPONENT(SpriteFigure)

engine::SpritePart::Pose FigurePart::pose(int frame) const {
    Pose pose = data.PoseAt(frame);
    pose.blend = blend;
    return pose;
}

void SpriteFigure::describe(Describe<SpriteFigure> d) {
    d.base<engine::SpriteAnimation>().field("figure", &SpriteFigure::figure);
}

SpriteFigure* SpriteFigure::Find(const Object& object) {
    auto found = object.below<SpriteFigure>();
    if (!found || !found->figure) return nullptr;
    found->build();
    return found;
}

void SpriteFigure::build() {
    if (!figure || std::exchange(_built, true)) return;
    while (auto copied = object()->below<FigurePart>())
        copied->object()->destroy(); // a copy has them without their data
    setMotions(figure->motions);
    for (int i = 0; i < std::ssize(figure->sheets); ++i)
        setSheet(i, engine::assets::texture(figure->sheets[i].texture));
    std::vector<Object*> made;
    for (auto& part : figure->parts) {
        auto shown =
            made.emplace_back((part.parent < 0 ? object() : made[part.parent])->create(part.name))->add<FigurePart>();
        shown->data = part.data, shown->isSprite = part.isSprite, shown->blend = part.blend;
    }
}
