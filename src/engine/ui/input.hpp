#pragma once
#include "engine/ui/event.hpp"
#include "engine/ui/touchable.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

class UILabel;

/// A text that the player types, with an input method too. It shows it in a label below its object, and draws the
/// caret, what is selected, and the line below what isn't typed yet.
class UIInput : public UIWidget, public UITouchable {
public:
    static void describe(Describe<UIInput>);

    const std::string& value() const { return _value; }
    /// Cut to the limit. Tells `changed` when it is another, as the player's typing does.
    void setValue(std::string_view);

    /// The value with what an input method hasn't finished yet. The player sees it there, and a touch elsewhere takes
    /// it.
    std::string typed() const;

    UIEvent<UIInput> changed, submitted;
    /// An input method has changed what it hasn't finished yet.
    UIEvent<UIInput> composed;
    /// The one that is telling now.
    static UIInput* current() { return UIEvent<UIInput>::teller(); }

    /// How many characters fit; 0: any number.
    int limit() const { return _limit; }
    void setLimit(int characters) { _limit = characters; }
    enum class Kind { Text, Digits, Password };
    void setKind(Kind kind) { _kind = kind; }

    /// What shows it: the first below its object, unless the template names one.
    UILabel* label() const;
    /// Does the player type here?
    bool selected() const { return _selected; }

    void onCreate() override;
    void onDisable() override;
    void onWritten() override;
    void onSelect(bool selected) override;
    void onClick() override;
    void onKey(Key, bool shift) override;
    void onText(const std::string& typed) override;
    void onComposition(const std::string& text, int caret, int converting) override;
    void draw(Painter&) override;

private:
    Rect pageBox() const;
    std::u32string withComposition() const;
    void insert(std::u32string_view);
    void moveCaret(int to, bool selects);
    void selectNext(bool backwards);
    void edited();
    void show();
    void showLineOf(int character);
    int characterAt(Vec2 page) const;

    mutable Handle<UILabel> _label;
    std::string _value, _hint;
    int _limit = 0;
    Kind _kind = Kind::Text;
    bool _manyLines = false;

    std::u32string _text, _composition;
    int _caret = 0, _anchor = 0, _compositionCaret = 0, _converting = 0;
    int _first = 0;    ///< of the characters that fit its width, the first
    float _raised = 0; ///< how far a text of many lines is moved up
    bool _selected = false, _blinks = false;
    double _since = 0;
    Subscription _blinking;
};

inline bool readText(std::string_view text, UIInput::Kind& kind) {
    return readName(text, {"text", "digits", "password"}, kind);
}

} // namespace engine
