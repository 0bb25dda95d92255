// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "engine/ui/label.hpp"

/// Writes a number into the label beside it: at once, counting up, or digit by digit from the last.
class TQUtil_LabelStringSetter : public Component {
public:
    static void describe(Describe<TQUtil_LabelStringSetter>);
    enum class TYPE { NONE, DIRECT, COUNT_UP, SINGLE_DIGIT };

    /// `sec`: how long it counts up, about.
    void SetUp(int param, TYPE type, float sec = 1) { _baseParam = param, _type = type, _secBase = sec; }
    bool IsComplete() const { return _isComplete; }

    void onStart() override { run(write()); }

private:
    Routine write();
    Routine countUp();
    Routine settleDigits();

    int _baseParam = 0;
    TYPE _type = TYPE::NONE;
    float _secBase = 1;
    bool _isComplete = false;
    Handle<engine::UILabel> _targetLabel;
};
