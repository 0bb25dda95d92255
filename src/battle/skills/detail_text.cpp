/*
 * Turns effect codes into the Japanese words for display. Ailments and forced moves have dense
 * codes that index an array, while the kinds of effect have gaps and are searched for in a list of
 * pairs. The views point at string literals, so they stay valid for the whole run.
 */
#include "battle/skills/detail_text.hpp"
#include <span>
#include <utility>

namespace MGDef::SKILL::DetailText {

// The position is the code, so the order must follow `STATUSERROR_CODE`: index 3 is BURN. ALL,
// code 9, lies past the end and gets no word.
static constexpr std::string_view StatusErrorTypeStr[] = {"",         "毒",   "猛毒", "やけど", "攻撃不能",
                                                          "行動不能", "睡眠", "石化", "鈍足"};
// Ends at LEFT, code 4; the random directions from 5 on give an empty word.
static constexpr std::string_view ForceMoveTypeStr[] = {"なし", "吹き飛ばし", "引き寄せ", "右寄せ", "左寄せ"};
static constexpr std::pair<int, std::string_view> SkillDetailStr[] = {
    {0, "なし"},
    {11, "ダメージ付与"},
    {20, "パラメータUP"},
    {21, "パラメータDOWN"},
    {22, "回復"},
    {23, "パラメータ変化"},
    {24, "パラメータ基礎変化"},
    {25, "パラメータ指定"},
    {26, "底力"},
    {30, "移動タイプ変更"},
    {31, "攻撃回数変更"},
    {32, "攻撃範囲対象変更"},
    {33, "攻撃対象変更"},
    {34, "チャージUP"},
    {35, "チャージDOWN"},
    {36, "突撃ゲージUP"},
    {40, "シールド付与"},
    {41, "シールド破壊"},
    {42, "ダメージ低減"},
    {43, "ダメージ反射"},
    {44, "ダメージ吸収"},
    {45, "弱点攻撃UP"},
    {46, "弱点耐性DOWN"},
    {50, "即死"},
    {51, "即死耐性"},
    {52, "根性"},
    {60, "状態異常付与"},
    {61, "状態異常耐性"},
    {62, "状態異常解除"},
    {63, "バフ解除"},
    {64, "デバフ解除"},
    {65, "バフ無効"},
    {66, "デバフ耐性"},
    {70, "物体設置"},
    {71, "物体除去"},
    {72, "アイテム発掘"},
    {73, "マス変更"},
    {74, "強制移動"},
    {80, "召喚"},
    {81, "生贄"},
    {82, "変身"},
    {90, "勝利"},
    {91, "敗北"},
    {100, "復活"},
    {900, "配置時効果"},
    {901, "編成時効果"},
};

static std::string_view at(std::span<const std::string_view> words, int code) {
    return code >= 0 && code < int(words.size()) ? words[std::size_t(code)] : "";
}

std::string_view getStatusErrorTypeWard(STATUSERROR_CODE code) { return at(StatusErrorTypeStr, int(code)); }
std::string_view getForceMoveTypeStrWard(FORCE_MOVE_TYPE type) { return at(ForceMoveTypeStr, int(type)); }

std::string_view getSkillDetailStrWard(SKILL_EFFECT_DIV kind) {
    // A linear search, so entries may stand in any order. `CODE0010_ATTACK` has no entry and comes
    // back empty.
    for (auto& [code, word] : SkillDetailStr)
        if (code == int(kind)) return word;
    return "";
}

} // namespace MGDef::SKILL::DetailText
