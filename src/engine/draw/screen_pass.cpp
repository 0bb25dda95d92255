#include "engine/draw/screen_pass.hpp"
#include "engine/draw/gl.hpp"
#include "engine/draw/render_target.hpp"
#include <algorithm>
#include <string>

namespace engine {

/// One triangle that reaches beyond the target on two sides.
static const char* corner = R"(#version 300 es
out vec2 uv;
void main() {
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}
)";
static const std::string pixel = R"(#version 300 es
precision highp float;
uniform sampler2D picture, other;
uniform vec4 values[4];
in vec2 uv;
out vec4 colour;
)";

void ScreenPass::run(const RenderTarget& picture, std::initializer_list<float> values, const RenderTarget* other) {
    if (!_program) {
        _program = makeProgram(corner, (pixel + _main).c_str(), {"picture", "other"});
        _values = glGetUniformLocation(_program.id, "values");
    }
    float all[16] = {};
    std::copy_n(values.begin(), std::min<std::size_t>(values.size(), 16), all);
    glUseProgram(_program.id), glUniform4fv(_values, 4, all);
    if (other)
        glActiveTexture(GL_TEXTURE1), glBindTexture(GL_TEXTURE_2D, other->texture()), glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, picture.texture());
    glBindVertexArray(0), glDrawArrays(GL_TRIANGLES, 0, 3);
}

} // namespace engine
