#pragma once
// For the .cpp files that call OpenGL ES 3; no other includes it.
#include "engine/draw/on_card.hpp"
#include <epoxy/gl.h>
#include <initializer_list>

namespace engine {

/// A texture as the renderer uses them: smooth, not repeated. `format` is GL_RGBA or GL_RED; `pixels` may be none.
unsigned makeTexture(int width, int height, unsigned format, const void* pixels);

/// Throws what the driver says when the shaders don't fit it. The samplers named get texture units 0, 1, 2 …
unsigned makeProgram(const char* vertexShader, const char* fragmentShader,
                     std::initializer_list<const char*> samplers = {"picture"});

} // namespace engine
