// The least that any game does at its start: a window with a GL context, and one frame in which each pixel is drawn.
#include <SDL2/SDL.h>
#include <epoxy/gl.h>

static void attach(GLuint program, GLenum kind, const char* text) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
}

int main(int, char** words) {
    int width, height;
    if (!words[1] || SDL_sscanf(words[1], "-window=%dx%d", &width, &height) != 2) return 1;
    if (SDL_Init(SDL_INIT_VIDEO)) return 1;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3), SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
    if (!window || !SDL_GL_CreateContext(window)) return 1;

    const GLuint program = glCreateProgram();
    attach(program, GL_VERTEX_SHADER,
           "#version 300 es\nvoid main() { gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, "
           "1); }");
    attach(program, GL_FRAGMENT_SHADER, "#version 300 es\nout lowp vec4 colour; void main() { colour = vec4(1); }");
    glLinkProgram(program), glUseProgram(program);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    SDL_GL_SwapWindow(window);
    glFinish();
    return glGetError() != GL_NO_ERROR;
}
