/*
 * Turns the JSON of a talk script into steps and their characters. ParseTable makes one step of
 * each member, and a step finds its characters by the names of their image members, then reads the
 * rest of each by its id. Values go through ParseString, so numbers and texts are read alike, and
 * null counts as missing. Pictures and offsets aren't read here: they are set on a character
 * afterwards.
 */
#include "resources/talk/tq_talk_data.hpp"
#include "core/util/whole_number.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/texture.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace {

int number(std::string_view text) {
    if (const auto n = wholeNumber(text)) return *n;
    throw std::invalid_argument("'" + std::string(text) + "' is no number");
}

/// The name of a character's member: what stands before its id, and after it.
struct Pattern {
    // Only the brackets' place counts, not what they hold: "chara([^&]+)_image" gives "chara" and
    // "_image", and "command([^&]+)" gives "command" and an empty end. Both are views, so the
    // pattern must outlive this.
    explicit Pattern(std::string_view pattern)
        : before(pattern.substr(0, pattern.find('('))), after(pattern.substr(pattern.find(')') + 1)) {}

    std::string nameFor(int id) const { return std::string(before) + std::to_string(id) + std::string(after); }
    // "chara1_image" gives 1. "chara_image" has nothing between the two parts and gives none, as
    // does an id with '&'. Any other id must be a number, or this throws.
    std::optional<int> idIn(std::string_view name) const {
        const auto begin = name.find(before), end = name.rfind(after);
        if (begin == name.npos || end == name.npos || end <= begin + before.size()) return {};
        const auto id = name.substr(begin + before.size(), end - begin - before.size());
        return id.find('&') == id.npos ? std::optional(number(id)) : std::nullopt;
    }

    std::string_view before, after;
};

const Json* member(const Json& object, const std::string& key) {
    auto found = object.find(key);
    return found == object.end() || found->is_null() ? nullptr : &*found;
}

// There is at least one line, even for an empty text. "a\r\nb\n" gives "a", "b" and an empty one.
std::vector<std::string> lines(const std::string& text) {
    std::vector<std::string> all(1);
    for (char c : text)
        if (c == '\n')
            all.emplace_back();
        else if (c != '\r')
            all.back() += c;
    return all;
}

} // namespace

TQTalkData::TQTalkEmotionInfo::TQTalkEmotionInfo(const Json& offsets)
    : Body_X(ParseInt(offsets, "_body_offset_x")), Face_X(ParseInt(offsets, "_face_offset_x")),
      Face_Y(ParseInt(offsets, "_face_offset_y")) {}

TQTalkData::TQTalkChara::TQTalkChara(int id, const Json& step) : CharaID(id) {
    auto read = [&](std::string_view pattern) { return ParseString(step, Pattern(pattern).nameFor(id)); };
    Image = read(CHARACTER_IMAGE_PATTERN);
    Emotion = read(CHARACTER_EMOTION_PATTERN);
    Position = read(CHARACTER_POSITION_PATTERN);
    CharaCommand = read(CHARACTER_COMMAND_PATTERN);
}

// Sets both, so a picture of the other kind from an earlier call doesn't stay.
void TQTalkData::TQTalkChara::setImageObject(const Resource& loaded) {
    ImageAtlas = loaded.as<engine::Atlas>();
    ImageTexture = loaded.as<engine::Texture>();
}

TQTalkData::TQTalkData(int stepID, const Json& step)
    : StepID(stepID), NextStep(ParseInt(step, "next_step")), Speaker(ParseInt(step, "speaker")),
      CharaName(ParseString(step, "chara_name")), Text(ParseString(step, "text")),
      BGImage(ParseString(step, "bg_image")), BGMID(ParseString(step, "bgm")) {
    // The initialisers have already read from the step, which does no harm: a lookup in JSON that
    // is no object finds nothing. From here on it must be one.
    if (!step.is_object()) throw std::invalid_argument("step " + std::to_string(stepID) + " is no object");
    // Without the member the list stays empty, whereas lines() would give one empty line.
    if (member(step, "command_all")) Command = lines(ParseString(step, "command_all"));
    std::vector<int> ids;
    // Only an image member brings in a character: a position or an emotion alone doesn't.
    for (auto& named : step.items())
        if (auto id = Pattern(CHARACTER_IMAGE_PATTERN).idIn(named.key())) ids.push_back(*id);
    SetCharaInfo(step, ids);
}

std::vector<TQTalkData> TQTalkData::ParseTable(const Json& steps) {
    if (!steps.is_object()) throw std::invalid_argument("the steps are no object");
    std::vector<TQTalkData> all;
    for (auto& step : steps.items()) all.emplace_back(number(step.key()), step.value());
    return all;
}

int TQTalkData::ParseInt(const Json& object, const std::string& key) {
    // 20 and "20" both give 20, since a JSON number is turned into its text first.
    return member(object, key) ? number(ParseString(object, key)) : -1;
}

std::string TQTalkData::ParseString(const Json& object, const std::string& key) {
    auto* value = member(object, key);
    return !value ? "" : value->is_string() ? value->get<std::string>() : value->dump();
}

void TQTalkData::SetCharaInfo(const Json& step, const std::vector<int>& charaIDs) {
    // The ids 1, 2, 1 give two characters: one that is there already is kept, with whatever was
    // set on it.
    for (int id : charaIDs)
        if (!Chara(id)) TalkCharaInfoList.push_back(std::make_shared<TQTalkChara>(id, step));
}

Ref<TQTalkData::TQTalkChara> TQTalkData::Chara(int charaID) const {
    auto found = std::ranges::find(TalkCharaInfoList, charaID, &TQTalkChara::CharaID);
    return found == TalkCharaInfoList.end() ? nullptr : *found;
}
