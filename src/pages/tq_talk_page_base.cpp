#include "pages/tq_talk_page_base.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "engine/ui/button.hpp"
#include "net/causes.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/text_asset.hpp"
#include "resources/talk/tq_talk_background_base.hpp"
#include "resources/talk/tq_talk_character_base.hpp"
#include "resources/talk/tq_talk_text_field_base.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

namespace {

constexpr const char* emotionPositions = "RES_ID_TALK_EMOTION_POSITION_INFO";
constexpr float musicFade = 2; // seconds
constexpr float glide = 0.4f;  // of the text box's remaining way, each frame

std::string pictureID(const std::string& name) { return "RES_ID_" + upperCase(name); }

} // namespace

void TQTalkPageBase::describe(Describe<TQTalkPageBase> d) {
    d.field("talkCharacterRoot", &TQTalkPageBase::talkCharacterRoot)
        .field("skipButton", &TQTalkPageBase::skipButton)
        .field("_talkTextField", &TQTalkPageBase::_talkTextField)
        .field("_talkBackground", &TQTalkPageBase::_talkBackground);
}

// ---- before the first step

Routine TQTalkPageBase::UIInit() {
    _textFieldTargetPosition = _talkTextField->object()->position();
    _talkSystemObjectList = {_talkTextField.get(), _talkBackground.get()};
    skipButton->setActive(SendData()->IsShowSkipButton);

    Loader().Request<TextAsset>(emotionPositions);
    for (auto& id : LoadResourceID()) Loader().Request(id);
    co_await Loader().LoadWait();
    readEmotionInfo();
    _talkDataList = ReadScript(SendData()->JsonBody, SendData()->IsTips, FirstSceneID());
    co_await loadPictures();
    InitBehavior();

    UpdateCurrentStepData();
    _playing.run(play());
}

void TQTalkPageBase::readEmotionInfo() {
    if (!Loader().IsLoaded(emotionPositions)) return;
    try {
        const auto all = Json::parse(Loader().Get<TextAsset>(emotionPositions)->text);
        for (auto& image : all.at("emotion").items()) _emotionInfoDic.emplace(image.key(), image.value());
    } catch (const std::exception&) { // the others keep the faces that their pictures have
    }
}

std::vector<TQTalkData> TQTalkPageBase::ReadScript(const std::string& json, bool isTips, int firstStep) {
    std::vector<TQTalkData> steps;
    try {
        const auto script = Json::parse(json);
        steps = TQTalkData::ParseTable(isTips ? script : script.at("talkData"));
    } catch (const std::exception& e) {
        TQDebug::LogError(e.what(), "a talk's script");
        throw std::runtime_error("トークデータのパースに失敗しました");
    }
    if (std::ranges::count(steps, firstStep, &TQTalkData::StepID) == 0)
        throw TalkException("初期ステップのトークデータ取得に失敗しました");
    return steps;
}

Routine TQTalkPageBase::loadPictures() {
    std::vector<Observable<Resource>> loads;
    auto request = [&](const std::string& name) {
        if (name.empty()) return;
        auto [entry, isNew] = _pictures.try_emplace(pictureID(name));
        if (!isNew) return;
        loads.push_back(TQResourceManager::LoadResourceObjectAsObservable(entry->first, true)
                            .tap([entry](const Resource& loaded) {
                                auto packed = loaded.as<SpritePair>();
                                entry->second = packed ? Resource(packed->Atlas) : loaded;
                            })
                            .recover<std::exception>([](const std::exception&) {
                                TQDebug::LogError("リソースロード時にエラーが発生しました : " +
                                                  withCauses(std::current_exception()));
                                return engine::nothing<Resource>();
                            }));
    };
    for (auto& step : _talkDataList) {
        request(step.BGImage);
        for (auto& chara : step.TalkCharaInfoList) request(chara->Image);
    }
    co_await engine::merge(loads);

    for (auto& step : _talkDataList)
        for (auto& chara : step.TalkCharaInfoList) {
            chara->setImageObject(_pictures[pictureID(chara->Image)]);
            if (auto found = _emotionInfoDic.find(chara->Image); found != _emotionInfoDic.end())
                chara->setEmotionInfo(found->second);
        }
}

void TQTalkPageBase::InitBehavior() {
    const auto copied = TalkCharacterTemplate();
    if (!copied) return;
    std::set<int> ids;
    for (auto& step : _talkDataList)
        for (auto& chara : step.TalkCharaInfoList) ids.insert(chara->CharaID);
    for (int id : ids) {
        Handle<TQTalkCharacterBase> character = CreateWork(*copied, *talkCharacterRoot)->get<TQTalkCharacterBase>();
        character->CharaID = id;
        _talkCharacterList.push_back(character);
    }
}

// ---- the steps

void TQTalkPageBase::UpdateCurrentStepData() {
    const int id = _currentStep ? _currentStep->NextStep : FirstSceneID();
    auto found = std::ranges::find(_talkDataList, id, &TQTalkData::StepID);
    _currentStep = found == _talkDataList.end() ? nullptr : &*found;
}

Routine TQTalkPageBase::play() {
    while (true) {
        co_await StepProgress();
        UpdateCurrentStepData();
        if (!_currentStep) break;
        co_await nextFrame(); // steps that wait for nothing may lead round in a circle
    }
    EndTalk();
}

Routine TQTalkPageBase::StepProgress() {
    const TQTalkData& step = *_currentStep;
    co_await until([this] { return !IsBusy(); });
    _stepComplete = false;
    co_await showBackground();

    auto commands = step.Command;
    std::erase(commands, "");
    const bool toldElsewhere =
        std::ranges::any_of(commands, [](auto& command) { return command.find("SUB_TEXT") != command.npos; });
    _isInputEnable = !step.Text.empty();
    _talkTextField->TalkCharaName = step.CharaName;
    _talkTextField->TalkText = toldElsewhere ? "" : step.Text;
    for (auto& character : _talkCharacterList)
        if (character) {
            character->TalkCharaData = step.Chara(character->CharaID);
            if (!step.Text.empty()) character->SetSpeaking(step.Speaker < 0 || step.Speaker == character->CharaID);
        }
    for (auto& command : commands) ExecuteStepCommandObservable(command).subscribe(this);
    if (!step.BGMID.empty()) TQAudioManager::Play("RES_ID_" + step.BGMID, true, musicFade);
    StepStart();

    co_await until([this] { return isAllShown(); });
    if (!_isInputEnable && commands.empty()) _stepComplete = true;
    co_await until([this] { return _stepComplete; });
    StepComplete();
}

Routine TQTalkPageBase::showBackground() {
    const auto texture = _pictures[pictureID(_currentStep->BGImage)].as<engine::Texture>();
    if (!texture) co_return;
    _isInputEnable = false;
    _talkBackground->Texture = texture;
    co_await until([&] { return _talkBackground->DisplayBackgroundTexture.get() == texture; });
}

bool TQTalkPageBase::isAllShown() const {
    return std::ranges::all_of(_talkSystemObjectList,
                               [](auto& part) { return part->CurrentState() == TQTalkSystemObjectBase::STATE::WAIT; });
}

void TQTalkPageBase::EndTalk() {
    if (std::exchange(_finished, true)) return;
    _isInputEnable = false;
    _playing.end();
    Finish();
}

void TQTalkPageBase::UIButtonClicked(engine::UIButton& button) {
    if (button.name() != "btTapArea" || !_isInputEnable) return;
    if (isAllShown())
        _stepComplete = true;
    else
        for (auto& part : _talkSystemObjectList) part->SetWait();
}

void TQTalkPageBase::UIUpdate() {
    Object& box = *_talkTextField->object();
    box.setPosition(box.position() + (_textFieldTargetPosition - box.position()) * glide);
}
