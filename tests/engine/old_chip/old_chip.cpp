// A driver whose chip has no OpenGL ES 3: only what the processor draws has it. As Mesa does, it asks when it begins
// whether that is wished for. SDL takes the one that SDL_VIDEO_EGL_DRIVER names.
#include <EGL/egl.h>
#include <cstdlib>
#include <dlfcn.h>

static bool isChip;

template <class F> static F* systems(F*, const char* name) { return reinterpret_cast<F*>(dlsym(RTLD_NEXT, name)); }

extern "C" EGLBoolean eglInitialize(EGLDisplay display, EGLint* major, EGLint* minor) {
    isChip = !std::getenv("LIBGL_ALWAYS_SOFTWARE");
    return systems(eglInitialize, "eglInitialize")(display, major, minor);
}

extern "C" EGLBoolean eglChooseConfig(EGLDisplay display, const EGLint* wishes, EGLConfig* found, EGLint size,
                                      EGLint* count) {
    for (auto wish = wishes; isChip && *wish != EGL_NONE; wish += 2)
        if (wish[0] == EGL_RENDERABLE_TYPE && wish[1] & EGL_OPENGL_ES3_BIT) return *count = 0, EGL_TRUE;
    return systems(eglChooseConfig, "eglChooseConfig")(display, wishes, found, size, count);
}
