#pragma once
#include "core/game.hpp"
#include <functional>
#include <string>
#include <vector>

/// Checks and cleans what players type and others will see.
class StringManager {
public:
    static StringManager& Instance();

    enum class CHECK_RESULT { NONE, WHITE_SPACE_ERROR, CONTAIN_NGWORD_ERROR, NO_INPUT_ERROR };

    /// Forbidden words, matched in either kana and without regard to the case of Latin letters. The first list ships
    /// with the client; the server may send another one.
    std::vector<std::string> NG_WORD;
    /// Takes the server's list: words with commas between them.
    void setNGWord(const std::string& commaSeparated);

    /// Tells once, at once, whether a name will do. `CONTAIN_NGWORD_ERROR` comes with the name as it would have to be.
    static void checkNameString(const std::string& text,
                                const std::function<void(CHECK_RESULT, const std::string& text)>& callback);
    /// The same for whom the verdict is enough.
    static CHECK_RESULT check(const std::string& text);
    /// The cleaned text, its first `maxLength` characters at most.
    static std::string CheckNGWord(const std::string& text, int maxLength);
    /// The text without label codes, with asterisks for forbidden words and mail addresses, and a blank for every
    /// character that not all devices can show.
    std::string checkNGWord(const std::string& text) const;

    /// A talk's brackets as colour codes: <green>, (cyan), {orange}.
    static std::string ReplaceBBCode(const std::string& text);

    static std::string ToHiragana(const std::string& text);
    static std::string ToKatakana(const std::string& text);

private:
    StringManager();
};
