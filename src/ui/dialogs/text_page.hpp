#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"
#include <map>

/// Sets a web page where the device has no view to embed. The page is a text: a line behind "# " is its title, one
/// behind "## " a heading, "=> TARGET label" a row to tap, and all others stand as they are.
class TextPage : public Component {
public:
    static void describe(Describe<TextPage>);

    /// Its rows are new buttons, whose clicks the page above has yet to take.
    void Show(const std::string& text);
    /// Where one of them leads; empty for any other button.
    std::string TargetOf(const UIButton&) const;

private:
    float add(UILabel& like, const std::string& text, float top);
    float addLink(const std::string& line, float top);
    void endSheetBelow(float text);

    Handle<UISprite> sheet;
    Handle<UILabel> pageTitle; ///< on the sheet's ribbon
    // Hidden: each line is a copy of one of them.
    Handle<UILabel> pageHeading, pageText;
    Handle<UIButton> pageLink;
    std::map<const UIButton*, std::string> _targets;
};
