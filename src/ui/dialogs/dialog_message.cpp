#include "ui/dialogs/dialog_message.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/ui/label.hpp"
#include "engine/utf8.hpp"
#include <algorithm>

static bool hasLongLine(const std::string& message) {
    constexpr int longestLine = 21;
    int length = 0;
    for (char32_t sign : engine::toCharacters(engine::MarkUp::strip(message))) {
        length = sign == U'\n' ? 0 : length + 1;
        if (length > longestLine) return true;
    }
    return false;
}

void setDialogMessage(UILabel& label, const std::string& message) {
    constexpr float smaller = 21, smallest = 11;
    label.setText(message);
    if (hasLongLine(message)) label.setFontSize(std::min(label.fontSize(), smaller));
    while (label.printedSize().y > label.size().y && label.fontSize() > smallest)
        label.setFontSize(label.fontSize() - 1);
}
