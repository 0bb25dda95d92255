#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/ui/widgets.hpp"

/// Blocks the page as soon as something loads, and shows so after half a second.
class UIMaskLoadingIndicator : public TQCustomBehaviour {
public:
    static constexpr float DISP_DELAY_TIME = 0.5f;

    static void describe(Describe<UIMaskLoadingIndicator>);

    /// Do packages count? Pages that show a download by themselves switch it off. Calls always do.
    inline static bool IsLoadIndicatorEnable = true;

protected:
    void onUpdate() override;

private:
    float _timer = 0;
    Handle<UILabel> _labelLoadCount, _labelLoadProgress;
    Handle<Object> _colliderObject, _markObject, _retryObject;
};

/// The boards beside the page: those of high screens or those of wide ones.
class UIMaskBoardManager : public TQCustomBehaviour {
public:
    static void describe(Describe<UIMaskBoardManager>);

protected:
    void onStart() override;

private:
    std::vector<Handle<Object>> _verticalBoard, _sideMaskBoard;
};
