#include "ui/dialog_message.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/ui/label.hpp"
#include "engine/utf8.hpp"

void setDialogMessage(UILabel& label, const std::string& message) {
    constexpr int longestLine = 21;
    constexpr float smaller = 21;
    label.setText(message);
    int length = 0;
    for (char32_t sign : engine::toCharacters(engine::MarkUp::strip(message))) {
        length = sign == U'\n' ? 0 : length + 1;
        if (length > longestLine) return label.setFontSize(smaller);
    }
}
