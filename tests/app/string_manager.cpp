#include "app/string_manager.hpp"
#include "engine/io/folders.hpp"
#include "support/hooked.hpp"
#include <gtest/gtest.h>

/// With the list that ships.
static StringManager& shipped() {
    engine::folders().content = BUILD_DIR "/content";
    return StringManager::Instance();
}

TEST(StringManager, CleansWhatOthersWillSee) {
    auto& manager = shipped();
    EXPECT_EQ(manager.NG_WORD.size(), 475u);
    const struct {
        const char *typed, *shown;
    } cases[] = {
        {"ふみ☆彡", "ふみ☆彡"},
        {"Admin123", "*****123"},
        {"げーむますたーです", "*******です"},
        {"わたしは管理者", "わたしは**者"},
        {"[de5540]赤[-]い", "赤い"},
        {"a@docomo.ne.jp", "a***********************"},
        {"笑\U0001F600\U00020000", "笑 \U00020000"},
        {"1\u20E3", "  "},
        {"", ""},
    };
    for (auto& c : cases) EXPECT_EQ(manager.checkNGWord(c.typed), c.shown) << c.typed;
    // A word of the list that is a part of these would keep them from being said.
    for (auto usual : {"Hajimemashite!",
                       "Yoshitaka Kinoshita",
                       "Osananazimi",
                       "My heroine is a therapist",
                       "warmth",
                       "パチンコ",
                       "ロボットデータ",
                       "ロマンコメディ",
                       "ゲームセンター",
                       "爆弾こわい",
                       "属性交換",
                       "木陰部分",
                       "たろうくんにあいたい",
                       "たのしんでくれたら",
                       "ありがとうさつき",
                       "おなかいっぱいぱんたべた",
                       "さいきんたまに",
                       "ともだちかんげい",
                       "ねずみこうげき",
                       "できるユーザー",
                       "にがーい"})
        EXPECT_EQ(manager.checkNGWord(usual), usual);
    for (auto improper : {"Porn", "れいぷ", "チンポ", "変態", "死ね", "ナチス"})
        EXPECT_EQ(StringManager::check(improper), StringManager::CHECK_RESULT::CONTAIN_NGWORD_ERROR) << improper;
    EXPECT_EQ(StringManager::CheckNGWord("影と紙と石と鋏と灯", 8), "影と紙と石と鋏と");
    EXPECT_EQ(StringManager::ReplaceBBCode("a(b)c"), "a[00FFFF]b[-]c");
}

TEST(StringManager, TellsWhyANameWontDo) {
    auto& manager = shipped();
    using R = StringManager::CHECK_RESULT;
    for (auto [name, want] : {std::pair("ふみ", R::NONE),
                              {"灯 ふみ", R::NONE},
                              {"", R::NO_INPUT_ERROR},
                              {"　　", R::WHITE_SPACE_ERROR},
                              {"ふみ[-]", R::CONTAIN_NGWORD_ERROR}}) {
        int told = 0;
        StringManager::checkNameString(name, [&](R result, const std::string&) {
            EXPECT_EQ(result, want) << name;
            ++told;
        });
        EXPECT_EQ(told, 1);
    }
    const Hooked others(manager.NG_WORD, {});
    manager.setNGWord("灯,,石");
    EXPECT_EQ(manager.checkNGWord("灯と石"), "*と*");
}
