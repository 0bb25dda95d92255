#include "engine/draw/render_target.hpp"
#include "engine/draw/gl.hpp"

namespace engine {

RenderTarget::~RenderTarget() {
    if (_frame) glDeleteFramebuffers(1, &_frame.id), glDeleteTextures(1, &_texture.id);
}

unsigned RenderTarget::frame() const {
    if (_frame) return _frame.id;
    unsigned frame;
    _texture = makeTexture(_width, _height, GL_RGBA, nullptr);
    glGenFramebuffers(1, &frame), glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture.id, 0);
    _frame = frame;
    return frame;
}

Image RenderTarget::read() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame());
    return readFrame(_width, _height);
}

} // namespace engine
