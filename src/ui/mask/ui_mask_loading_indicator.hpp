#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class Tweener;

/// Blocks the page as soon as something loads, and shows so after half a second.
class UIMaskLoadingIndicator : public TQCustomBehaviour {
public:
    static constexpr float DISP_DELAY_TIME = 0.5f;

    static void describe(Describe<UIMaskLoadingIndicator>);

    /// Do packages count? Pages that show a download by themselves switch it off. Calls always do.
    inline static bool IsLoadIndicatorEnable = true;
    /// Is its sign left out, because a picture is taken of the page? It blocks all the same.
    inline static bool IsMarkHidden = false;

protected:
    void onStart() override;
    void onUpdate() override;

private:
    void showMark(bool show);
    void showCounts(int packages, float progress);

    float _timer = 0;
    bool _isMarkShow = false;
    Handle<Tweener> _tweener; ///< "show" and "hide"
    Handle<UILabel> _labelLoadCount, _labelLoadProgress;
    Handle<Object> _colliderObject, _markObject, _countObject, _retryObject;
};
