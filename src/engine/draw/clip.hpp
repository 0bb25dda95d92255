#pragma once
#include <vector>

namespace engine {

class Texture;

/// Where a draw may show, in pixels from the target's lower left.
struct Clip {
    struct Sides {
        float left = 0, foot = 0, right = 0, top = 0;

        bool empty() const { return right <= left || top <= foot; }
        /// The part that lies in both.
        Sides within(const Sides&) const;
        /// Grows to hold another, unless that is empty. Begins as `nothing`.
        void widen(const Sides&);
        static const Sides nothing, everything;
        bool operator==(const Sides&) const = default;
    };
    Sides edge, soft;              ///< over how many pixels each edge fades
    const Texture* mask = nullptr; ///< its alpha clips too
    Sides maskPlace;

    /// Adds a box to others of which each will be drawn by itself: what lies near another becomes one with it.
    static void join(std::vector<Sides>&, Sides);

    /// Keeps only what both show. Where two edges meet the tighter one counts, with its own softness.
    void narrow(const Clip&);
    bool operator==(const Clip&) const = default;
};

} // namespace engine
