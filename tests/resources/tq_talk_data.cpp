#include "resources/talk/tq_talk_data.hpp"
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

using testing::ElementsAre;

TEST(TalkData, ReadsAStepAsServersWriteIt) {
    const auto steps = TQTalkData::ParseTable(Json::parse(R"({
        "20": {"next_step": "30", "text": 7, "command_all": "A\r\nB\n",
               "chara2_image": "two", "chara2_position": "L1", "command2": "jump", "chara01_image": "one",
               "chara002_image": "two again"},
        "10": {"bgm": null}})"));
    ASSERT_EQ(steps.size(), 2u);
    auto& step = steps[0];
    EXPECT_EQ(std::tuple(step.StepID, step.NextStep, step.Text), std::tuple(20, 30, "7"));
    EXPECT_THAT(step.Command, ElementsAre("A", "B", ""));
    std::vector<std::string> cast;
    for (auto& one : step.TalkCharaInfoList)
        cast.push_back(std::to_string(one->CharaID) + ":" + one->Image + ":" + one->Position + ":" + one->CharaCommand);
    EXPECT_THAT(cast, ElementsAre("2:two:L1:jump", "1:::"));

    EXPECT_EQ(std::tuple(steps[1].NextStep, steps[1].BGMID), std::tuple(-1, ""));
    EXPECT_TRUE(steps[1].Command.empty() && steps[1].TalkCharaInfoList.empty());
}

TEST(TalkData, RefusesWhatIsNoScript) {
    for (auto broken : {R"([{}])", R"({"ten": {}})", R"({"10": "text"})", R"({"10": {"next_step": "2x"}})",
                        R"({"10": {"next_step": 99999999999}})", R"({"10": {"charaA_image": "a"}})"})
        EXPECT_THROW(TQTalkData::ParseTable(Json::parse(broken)), std::invalid_argument) << broken;
}
