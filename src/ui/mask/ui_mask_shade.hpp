#pragma once
#include "core/tq_custom_behaviour.hpp"

/// Dims what lies below a dialog, with the widget beside it. Shades on top of one another are as dark as one: a lower
/// one gives way as a higher one fades in.
class UIMaskShade : public TQCustomBehaviour {
public:
    static void describe(Describe<UIMaskShade>) {}
    UIMaskShade() { _all.push_back(this); }
    ~UIMaskShade() override { std::erase(_all, this); }

protected:
    void onStart() override;

private:
    /// How much its panels let be seen of it, from 0 to 1.
    float presence() const;
    bool liesAbove(const UIMaskShade&) const;
    void settle();

    inline static std::vector<UIMaskShade*> _all; ///< the oldest first
    float _darkness = 0;                          ///< when it is alone
};
