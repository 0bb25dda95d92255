// What the game's talk pages are made of. Only templates name these classes.
#include "app/string_manager.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "resources/talk/tq_talk_background_base.hpp"
#include "resources/talk/tq_talk_character_base.hpp"
#include "resources/talk/tq_talk_text_field_base.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/talk/typed_text.hpp"
#include <algorithm>

/// Darkens, changes its picture, and clears again.
class UIObjectTalk_TalkBackground : public TQTalkBackgroundBase {
public:
    static void describe(Describe<UIObjectTalk_TalkBackground> d) { d.base<TQTalkBackgroundBase>(); }

private:
    void DelivedSetupOnStart() override {
        TQTalkBackgroundBase::DelivedSetupOnStart();
        // The property tells its present value on subscribing, so the first is skipped: only a
        // later change of the picture runs the fade.
        Texture.skip(1).subscribe(this, [this] { CompositeDisposable()->run(change()); });
        SetWait();
    }
    void ExecuteDispose() override {
        // Leaves what change() would have ended with, wherever it was cut short: no shade, and the
        // newest picture.
        _fadeTexture->setAlpha(0);
        _fadeTexture->object()->setActive(false);
        DisplayBackgroundTexture = Texture.get();
    }

    Routine change() {
        SetCurrentState(STATE::PLAYING);
        _fadeTexture->object()->setActive(true);
        co_await fade(0, 1);
        // The picture is swapped while the shade is at full alpha, so the change itself isn't
        // seen.
        DisplayBackgroundTexture = Texture.get();
        co_await fade(1, 0);
        SetWait();
    }
    Observable<float> fade(float from, float to) {
        // The spring curve swings past its end, so the alpha is clamped: 1.1 is set as 1.
        return ObservableTweener::FloatTweener(from, to, 0.5f, ObservableTweener::EaseType::spring)
            .tap([this](float alpha) { _fadeTexture->setAlpha(std::clamp(alpha, 0.f, 1.f)); });
    }
};
COMPONENT(UIObjectTalk_TalkBackground)

/// Its commands are the motions of its template. No step waits for them.
class UIObjectTalk_TalkCharacter : public TQTalkCharacterBase {
public:
    static void describe(Describe<UIObjectTalk_TalkCharacter> d) {
        d.base<TQTalkCharacterBase>().field("_tweener", &UIObjectTalk_TalkCharacter::_tweener);
    }

private:
    void ExecuteDispose() override {}
    Observable<engine::Unit> ExecuteCharacterCommandObservable(const std::string& command) override {
        if (_tweener) move(command);
        return engine::just(engine::Unit());
    }

    void move(const std::string& command) {
        static constexpr const char* motions[] = {"jump",      "vibrate",   "fadein",     "fadeout",
                                                  "slidein_l", "slidein_r", "slideout_l", "slideout_r"};
        // Upper case on both sides makes the search ignore case: "FadeIn" finds "fadein", and the
        // tweener gets the list's own spelling.
        auto motion = std::ranges::find(motions, upperCase(command), [](const char* name) { return upperCase(name); });
        const bool known = motion != std::end(motions);
        // The old motion has to stop before position and alpha are reset, or it could go on
        // writing to them. The next one then starts from the origin.
        _tweener->Stop();
        _tweener->object()->setPosition({});
        // Only "fadein" starts unseen. An unknown command still ends the old motion and leaves the
        // character visible at the origin. `known` is tested first, because `motion` may be the
        // end of the list, which can't be read.
        _tweener->get<UIWidget>()->setAlpha(known && *motion == std::string_view("fadein") ? 0 : 1);
        if (known)
            _tweener->Play(*motion);
        else
            TQDebug::LogError("[ERROR]実行できないコマンドが設定されています キャラID:" + std::to_string(CharaID) +
                              "　コマンド:" + command);
    }

    Handle<Tweener> _tweener;
};
COMPONENT(UIObjectTalk_TalkCharacter)

/// Types its text, a character a frame. Its window is there as long as it has one.
class UIObjectTalk_TalkTextField : public TQTalkTextFieldBase {
public:
    static void describe(Describe<UIObjectTalk_TalkTextField> d) {
        d.base<TQTalkTextFieldBase>()
            .field("_tweener", &UIObjectTalk_TalkTextField::_tweener)
            .field("_namePlate", &UIObjectTalk_TalkTextField::_namePlate)
            .field("_moreMark", &UIObjectTalk_TalkTextField::_moreMark);
    }

private:
    void DelivedSetupOnStart() override {
        TQTalkTextFieldBase::DelivedSetupOnStart();
        _tweener->Play("HideWait");
        TalkCharaName.subscribe(this, [this](const std::string& name) { _namePlate->setActive(!name.empty()); });
        TalkText.subscribe(this, [this](const std::string& text) { CompositeDisposable()->run(type(text)); });
    }
    void ExecuteDispose() override {
        // The state type() works towards, at once: the whole text, and the mark only if the window
        // is shown.
        _talkTextLabel->setText(StringManager::ReplaceBBCode(TalkText));
        _moreMark->setActive(_isWindowShow);
    }

    Routine type(std::string text) {
        SetCurrentState(STATE::PLAYING);
        _moreMark->setActive(false);
        const bool show = !text.empty();
        const char* motion = show ? "ShowIn" : "HideOut";
        // The flag is set before the typing starts, so ExecuteDispose() can rely on it when the
        // typing is cut short. The motion is started only when the window opens or closes: a
        // second text in a row is typed into the open window.
        if (std::exchange(_isWindowShow, show) != show) {
            _tweener->PlayAlone(motion);
        }
        // An empty text gives one pair of empty strings, which clears the label without waiting a
        // frame.
        co_await typedText(text).tap([this](const TypedText& text) {
            _talkTextLabel->setText(StringManager::ReplaceBBCode(text.typed), StringManager::ReplaceBBCode(text.rest));
        });
        // The state stays PLAYING until both the typing and the window's motion are over.
        co_await _tweener->PlayEndWait(motion);
        SetWait();
    }

    Handle<Tweener> _tweener;
    Handle<Object> _namePlate, _moreMark;
    bool _isWindowShow = false;
};
COMPONENT(UIObjectTalk_TalkTextField)
