/*
 * Runs a single routine from the start: it waits until there are a label and a type other than
 * NONE, plays the chosen way of counting, then writes the number itself. SetUp may therefore come
 * after onStart.
 */
#include "pages/helpers/tq_util_label_string_setter.hpp"

COMPONENT(TQUtil_LabelStringSetter)

void TQUtil_LabelStringSetter::describe(Describe<TQUtil_LabelStringSetter> d) {
    d.field("_baseParam", &TQUtil_LabelStringSetter::_baseParam)
        .field("_type", &TQUtil_LabelStringSetter::_type)
        .field("_secBase", &TQUtil_LabelStringSetter::_secBase);
}

Routine TQUtil_LabelStringSetter::write() {
    co_await until([this] { return (_targetLabel = get<engine::UILabel>()) && _type != TYPE::NONE; });
    if (_type == TYPE::COUNT_UP) co_await countUp();
    if (_type == TYPE::SINGLE_DIGIT) co_await settleDigits();
    // DIRECT needs no branch, as each type ends here. The loops show nothing for 0, and counting
    // up stops short of the number, so this line is needed for both.
    _targetLabel->setText(std::to_string(_baseParam));
    _isComplete = true;
}

Routine TQUtil_LabelStringSetter::countUp() {
    // For 350 in 2 seconds, a frame of 0.02 seconds adds 3.5, cut to 3. Without the least step of
    // 1 a small number would never advance.
    for (long n = 0; n < _baseParam; n += std::max(1, int(float(_baseParam) / _secBase * float(frames().delta)))) {
        _targetLabel->setText(std::to_string(n));
        co_await nextFrame();
    }
}

/// 25 is shown as 1, 2, 3, 4, 5, 15, 25.
Routine TQUtil_LabelStringSetter::settleDigits() {
    std::string settled;
    for (int rest = _baseParam; rest > 0; rest /= 10) {
        const int digit = rest % 10;
        // A digit 0 starts at 0 and so still gets its frame: 105 is shown as 1 to 5, then 05, then
        // 105.
        for (int n = std::min(1, digit); n <= digit; ++n) {
            _targetLabel->setText(std::to_string(n) + settled);
            co_await nextFrame();
        }
        settled.insert(0, std::to_string(digit));
    }
}
