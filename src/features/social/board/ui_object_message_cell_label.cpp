#include "features/social/board/ui_object_message_cell_label.hpp"
#include "core/util/whole_number.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/pointer.hpp"
#include "ui/as_written.hpp"
#include "ui/fit_text.hpp"

COMPONENT(UIObject_MessageCellLabel)

static std::string withReplayLinks(std::string_view text) {
    constexpr std::string_view opening = "[Replay ID : ";
    std::string marked;
    for (auto at = text.find(opening); at != text.npos; at = text.find(opening)) {
        const auto first = at + opening.size(), end = text.find_first_not_of("0123456789", first);
        const std::string digits(text.substr(first, end - first));
        if (end == text.npos || text[end] != ']' || !wholeNumber(digits)) {
            marked += asWritten(text.substr(0, first));
            text.remove_prefix(first);
            continue;
        }
        marked += asWritten(text.substr(0, at));
        marked += "[url=" + digits + "][u][00FFFF]" + asWritten(text.substr(at, end + 1 - at)) + "[-][/u][/url]";
        text.remove_prefix(end + 1);
    }
    return marked + asWritten(text);
}

void UIObject_MessageCellLabel::SetMessage(const std::string& text, bool hasLinks) {
    UILabel& label = *get<UILabel>();
    fitText(label, hasLinks ? withReplayLinks(text) : asWritten(text), label.fontSize());
}

void UIObject_MessageCellLabel::onClick() {
    if (auto battleID = wholeNumber(get<UILabel>()->linkAt(Pointer::of(*this).position())))
        replayChosen.next(*battleID);
}
