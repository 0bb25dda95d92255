/*
 * Lays a marked-up text out from top to bottom as copies of hidden widgets. Show reads it line by
 * line and lets add and addLink place a copy each; they return its height, by which the next line
 * moves down. At the end the sheet is shortened to the text. Targets of link rows are kept by
 * button, for TargetOf to look up after a click.
 */
#include "ui/dialogs/text_page.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/as_written.hpp"
#include "ui/shown_copy.hpp"
#include <sstream>

COMPONENT(TextPage)

void TextPage::describe(Describe<TextPage> d) {
    d.field("sheet", &TextPage::sheet)
        .field("pageTitle", &TextPage::pageTitle)
        .field("pageHeading", &TextPage::pageHeading)
        .field("pageText", &TextPage::pageText)
        .field("pageLink", &TextPage::pageLink);
}

void TextPage::Show(const std::string& text) {
    constexpr float betweenLines = 12, emptyLine = 27;
    float top = 0;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        // Without this an empty line of a text with CRLF ends would not count as empty.
        if (line.ends_with('\r')) line.pop_back();
        if (line.starts_with("# ")) {
            pageTitle->setText(asWritten(line.substr(2)));
            continue;
        }
        // Empty lines ahead of the first one placed take no room; a title does not count as
        // placed.
        if (line.empty() && top == 0) continue;
        top -= line.empty()              ? emptyLine
               : line.starts_with("## ") ? betweenLines + add(*pageHeading, line.substr(3), top)
               : line.starts_with("=> ") ? betweenLines + addLink(line.substr(3), top)
                                         : betweenLines + add(*pageText, line, top);
    }
    get<UIScrollView>()->resetPosition();
    endSheetBelow(-top);
}

/// A short text needs no sheet as high as the page.
void TextPage::endSheetBelow(float text) {
    constexpr float air = 40;
    // With a view 800 high and a text of 300, 460 are spare: the sheet loses that height and its
    // centre rises by 230, so the upper edge stays where it was.
    const float spare = get<UIPanel>()->clipSize().y - text - air;
    if (spare <= 0) return;
    sheet->setSize(sheet->size() - Vec2{0, spare});
    sheet->object()->setPosition(sheet->object()->position() + Vec3{0, spare / 2, 0});
}

static Object* copyOf(Component& like, Object& page, const std::string& text) {
    Object* made = &shownCopy(*like.object(), page);
    made->below<UILabel>()->setText(asWritten(text));
    return made;
}

/// Both tell the height of what they have put there.
float TextPage::add(UILabel& like, const std::string& text, float top) {
    auto* made = copyOf(like, *object(), text);
    const float height = made->get<UILabel>()->printedSize().y;
    made->setPosition({0, top - height / 2, 0});
    return height;
}

float TextPage::addLink(const std::string& line, float top) {
    // "shop To the shop" gives the target "shop" and the label "To the shop". Without a blank,
    // find gives npos and npos + 1 wraps to 0, so the whole line serves as both.
    const auto blank = line.find(' ');
    auto* made = copyOf(*pageLink, *object(), line.substr(blank + 1));
    _targets[made->get<UIButton>()] = line.substr(0, blank);
    const float height = made->get<UIWidget>()->size().y;
    made->setPosition({0, top - height / 2, 0});
    return height;
}

std::string TextPage::TargetOf(const UIButton& button) const {
    const auto found = _targets.find(&button);
    return found == _targets.end() ? "" : found->second;
}
