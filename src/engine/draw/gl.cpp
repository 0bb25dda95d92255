#include "engine/draw/gl.hpp"
#include <stdexcept>

namespace engine {

unsigned OnCard::now = 0;

unsigned makeTexture(int width, int height, unsigned format, const void* pixels) {
    unsigned id;
    glGenTextures(1, &id), glBindTexture(GL_TEXTURE_2D, id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, format == GL_RED ? GL_R8 : GL_RGBA8, width, height, 0, format, GL_UNSIGNED_BYTE,
                 pixels);
    for (unsigned filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (unsigned wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    return id;
}

static void addShader(unsigned program, unsigned kind, const char* source) {
    unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr), glCompileShader(shader);
    int good;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char what[2000];
        glGetShaderInfoLog(shader, sizeof what, nullptr, what);
        throw std::runtime_error(what);
    }
    glAttachShader(program, shader), glDeleteShader(shader);
}

unsigned makeProgram(const char* vertexShader, const char* fragmentShader,
                     std::initializer_list<const char*> samplers) {
    unsigned program = glCreateProgram();
    addShader(program, GL_VERTEX_SHADER, vertexShader);
    addShader(program, GL_FRAGMENT_SHADER, fragmentShader);
    glLinkProgram(program), glUseProgram(program);
    int unit = 0;
    for (auto name : samplers) glUniform1i(glGetUniformLocation(program, name), unit++);
    return program;
}

} // namespace engine
