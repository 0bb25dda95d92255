#pragma once

namespace engine {

class Texture;

/// Where a draw may show, in pixels from the target's lower left.
struct Clip {
    struct Sides {
        float left = 0, foot = 0, right = 0, top = 0;
    };
    Sides edge, soft;              ///< over how many pixels each edge fades
    const Texture* mask = nullptr; ///< its alpha clips too
    Sides maskPlace;

    /// Keeps only what both show. Where two edges meet the tighter one counts, with its own softness.
    void narrow(const Clip&);
    bool empty() const { return edge.right <= edge.left || edge.top <= edge.foot; }
};

} // namespace engine
