#include "engine/ui/mesh.hpp"
#include "engine/log.hpp"
#include "engine/ui/painter.hpp"

namespace engine {

COMPONENT(UIMesh)

void UIMesh::describe(Describe<UIMesh> d) {
    d.base<UIWidget>().field("model", &UIMesh::_model).field("part", &UIMesh::_part);
    d.field("texture", &UIMesh::_texture).field("uvOffset", &UIMesh::_uvOffset).field("blend", &UIMesh::_blend);
}

void UIMesh::onWritten() {
    _triangles = nullptr;
    if (_model && _model->parts.contains(_part))
        _triangles = &_model->parts.at(_part);
    else if (_model)
        logError(_model->file + ": has no part '" + _part + "'");
    UIWidget::onWritten();
}

void UIMesh::draw(Painter& painter) {
    if (!_triangles) return;
    const float width = _texture ? _texture->width() : 0, height = _texture ? _texture->height() : 0;
    auto corner = [&](const Model::Corner& c) {
        const Vec2 uv = c.uv + _uvOffset;
        return Painter::Corner{c.place, uv.x * width, (1 - uv.y) * height, color()};
    };
    for (auto c = _triangles->begin(); c != _triangles->end(); c += 3)
        painter.face(_texture.get(), {corner(c[0]), corner(c[1]), corner(c[2])}, _blend);
}

} // namespace engine
