#include "ui/dialogs/dialog_message.hpp"
#include "core/game.hpp"
#include "core/word_list.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/utf8.hpp"
#include <algorithm>
#include <cmath>

static bool hasLongLine(const std::string& message) {
    constexpr int longestLine = 21;
    int length = 0;
    for (char32_t sign : engine::toCharacters(engine::MarkUp::strip(message))) {
        length = sign == U'\n' ? 0 : length + 1;
        if (length > longestLine) return true;
    }
    return false;
}

/// The picture that the label lies on.
static UISprite* sheetOf(const UILabel& label) {
    for (auto& part : label.object()->parent()->children())
        if (auto sprite = part->get<UISprite>(); sprite && sprite->sprite().starts_with("panel")) return sprite;
    return nullptr;
}

/// Makes room for the text: the sheet grows at both ends, and what lies above and below the label moves with them.
static float grow(UILabel& label, float highestSheet) {
    constexpr float air = 44;
    UISprite* sheet = sheetOf(label);
    const float lacking = std::ceil(label.printedSize().y - label.size().y);
    if (!sheet || lacking <= 0) return 0;
    const float more = std::min(lacking + air, highestSheet - sheet->size().y);
    if (more <= 0) return 0;
    const float middle = label.object()->position().y;
    for (auto& part : label.object()->parent()->children())
        if (part.get() != label.object() && part.get() != sheet->object())
            part->setPosition(part->position() + Vec3{0, part->position().y > middle ? more / 2 : -more / 2, 0});
    sheet->setSize(sheet->size() + Vec2{0, more});
    label.setSize(label.size() + Vec2{0, more});
    return more;
}

float setDialogMessage(UILabel& label, const std::string& message, float highestSheet) {
    constexpr float smaller = 21, smallest = 11;
    label.setText(message);
    if (hasLongLine(message)) label.setFontSize(std::min(label.fontSize(), smaller));
    const float more = grow(label, highestSheet);
    while (label.printedSize().y > label.size().y && label.fontSize() > smallest)
        label.setFontSize(label.fontSize() - 1);
    return more;
}

float setDialogTexts(UILabel& titleLabel, UILabel& messageLabel, const std::string& title, const std::string& message,
                     float highestSheet) {
    if (title.empty() && message.empty())
        return setDialogTexts(titleLabel, messageLabel, WORD_LIST::NETWORK_ERROR_TITLE,
                              WORD_LIST::SHOP_UI_GACHA_ERROR_NOTICE_MSG, highestSheet);
    titleLabel.setText(title);
    return setDialogMessage(messageLabel, message.empty() ? title : message, highestSheet);
}
