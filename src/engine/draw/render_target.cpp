#include "engine/draw/render_target.hpp"
#include "engine/draw/gl.hpp"
#include <algorithm>

namespace engine {

Image Frame::read() const {
    Image image(width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (int y = 0; y < height / 2; ++y) // rows come from the foot
        std::swap_ranges(image.at(0, y), image.at(0, y) + width * 4, image.at(0, height - 1 - y));
    return image;
}

RenderTarget::~RenderTarget() {
    if (_frame) glDeleteFramebuffers(1, &_frame.id), glDeleteTextures(1, &_texture.id);
}

Frame RenderTarget::frame() const {
    if (!_frame) {
        unsigned frame;
        _texture = makeTexture(_width, _height, GL_RGBA, nullptr);
        glGenFramebuffers(1, &frame), glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture.id, 0);
        _frame = frame;
    }
    return {_frame.id, _width, _height};
}

RenderTarget& sized(std::unique_ptr<RenderTarget>& target, int width, int height) {
    if (!target || target->width() != width || target->height() != height)
        target = std::make_unique<RenderTarget>(width, height);
    return *target;
}

} // namespace engine
