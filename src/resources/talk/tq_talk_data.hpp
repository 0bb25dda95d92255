#pragma once
#include "core/records/bind.hpp"
#include "core/records/record.hpp"
#include "resources/loading/resource.hpp"
#include <optional>

namespace engine {
class Atlas;
class Texture;
} // namespace engine

/// One step of a talk: who says what, before which background, and who stands where. A script is a JSON object of
/// steps by their ids. Every member of a step may be missing, and a number may come as a text.
///
///     "10": {"next_step": 20, "chara_name": "フミ", "speaker": 1, "text": "こんばんは。", "bg_image": "back-forest",
///            "bgm": "BGM_TALK_CALM", "command_all": "text_field_offset,0,400",
///            "chara1_image": "Ifumi_story", "chara1_emotion": "smile", "chara1_position": "R", "command1": "fadein"}
class TQTalkData {
public:
    /// The members of a character: its id stands in place of the brackets.
    static constexpr std::string_view CHARACTER_IMAGE_PATTERN = "chara([^&]+)_image",
                                      CHARACTER_EMOTION_PATTERN = "chara([^&]+)_emotion",
                                      CHARACTER_POSITION_PATTERN = "chara([^&]+)_position",
                                      CHARACTER_COMMAND_PATTERN = "command([^&]+)";

    /// Where a figure's body and face lie in its picture: page units from the middle, to the right and down.
    struct TQTalkEmotionInfo {
        explicit TQTalkEmotionInfo(const Json& offsets);
        int Body_X, Face_X, Face_Y;
    };

    /// One character of a step.
    struct TQTalkChara {
        TQTalkChara(int id, const Json& step);
        /// Its picture: an atlas that has `Image`, or a texture. Anything else leaves it without one.
        void setImageObject(const Resource& loaded);
        void setEmotionInfo(const TQTalkEmotionInfo& info) { EmotionInfo = info; }

        int CharaID;
        std::string Image, Emotion, Position, CharaCommand;
        std::shared_ptr<engine::Atlas> ImageAtlas;
        std::shared_ptr<engine::Texture> ImageTexture;
        std::optional<TQTalkEmotionInfo> EmotionInfo;
    };

    /// Throws `std::invalid_argument` for a step that is no object, and for an id in it that is no number.
    TQTalkData(int stepID, const Json& step);
    /// All steps of a script's table, in its order. Throws alike.
    static std::vector<TQTalkData> ParseTable(const Json& steps);

    /// A member as a number: -1 when it is missing.
    static int ParseInt(const Json& object, const std::string& key);
    /// A member as a text: empty when it is missing.
    static std::string ParseString(const Json& object, const std::string& key);
    /// Adds the characters that aren't there yet.
    void SetCharaInfo(const Json& step, const std::vector<int>& charaIDs);
    /// None when this step doesn't name it.
    Ref<TQTalkChara> Chara(int charaID) const;

    int StepID;
    int NextStep; ///< the talk ends when no step has this id
    int Speaker;  ///< the character who says it; -1 when the script doesn't tell
    std::string CharaName, Text;
    std::string BGImage, BGMID;       ///< resource ids without "RES_ID_"; empty: it stays as it is
    std::vector<std::string> Command; ///< line by line, empty ones too
    std::vector<Ref<TQTalkChara>> TalkCharaInfoList;
};
