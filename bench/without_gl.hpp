#pragma once
#include <epoxy/gl.h>

/// What would have gone to the graphics card since `withoutGl`.
inline long uploads, drawCalls;

/// libepoxy's calls are plain pointers: from here on they do nothing, and count what would go to the card.
inline void withoutGl() {
    auto drop = []<class R, class... A>(R (*&call)(A...)) { call = [](A...) -> R { return R(); }; };
    auto count = []<class... A>(void (*&call)(A...)) { call = [](A...) { ++uploads; }; };
    count(epoxy_glBufferData), count(epoxy_glTexImage2D), count(epoxy_glTexSubImage2D);
    auto countDraw = []<class... A>(void (*&call)(A...)) { call = [](A...) { ++drawCalls; }; };
    countDraw(epoxy_glDrawArrays), countDraw(epoxy_glDrawElements);
    drop(epoxy_glActiveTexture), drop(epoxy_glBindBuffer), drop(epoxy_glBindFramebuffer), drop(epoxy_glBindTexture);
    drop(epoxy_glBindVertexArray), drop(epoxy_glBlendFunc), drop(epoxy_glClear), drop(epoxy_glClearColor);
    drop(epoxy_glBlitFramebuffer), drop(epoxy_glDisable), drop(epoxy_glEnable);
    drop(epoxy_glEnableVertexAttribArray), drop(epoxy_glGetIntegerv), drop(epoxy_glScissor),
        drop(epoxy_glTexParameteri), drop(epoxy_glUniform4f), drop(epoxy_glUniform4fv);
    drop(epoxy_glUniformMatrix4fv), drop(epoxy_glUseProgram), drop(epoxy_glVertexAttribIPointer);
    drop(epoxy_glVertexAttribPointer), drop(epoxy_glViewport);
}
