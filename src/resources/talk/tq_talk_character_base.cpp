/*
 * Shows a character as its entry in the current step tells. Each new entry first ends what the
 * former one started, then picks an atlas figure or a still texture, places it by its position
 * code and starts its command. A figure with offsets also gets a face, whose blinking runs until
 * the scope of the current change ends. Depth goes through a property, so the widgets and outside
 * listeners follow the same value.
 */
#include "resources/talk/tq_talk_character_base.hpp"
#include "engine/io/random.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "resources/tweens/tweener.hpp"
#include <fmt/format.h>

using Chara = Ref<const TQTalkData::TQTalkChara>;

// Image "Ifumi_story", emotion "smile" and frame "01" give "Ifumi_story_smile_01".
static std::string face(const Chara& chara, const char* frame) {
    return fmt::format(TQTalkCharacterBase::EMOTION_FORMAT, chara->Image, chara->Emotion, frame);
}

static void showInOwnSize(UIWidget& widget) {
    widget.makePixelPerfect();
    widget.object()->setActive(true);
}

void TQTalkCharacterBase::describe(Describe<TQTalkCharacterBase> d) {
    d.field("_characterSprite", &TQTalkCharacterBase::_characterSprite)
        .field("_characterTexture", &TQTalkCharacterBase::_characterTexture)
        .field("_emotionSprite", &TQTalkCharacterBase::_emotionSprite)
        .field("_figure", &TQTalkCharacterBase::_figure)
        .field("_rootWidget", &TQTalkCharacterBase::_rootWidget);
}

void TQTalkCharacterBase::DelivedSetupOnStart() {
    TalkCharaData.notNone().subscribe(this, [this](const Chara& chara) { show(chara); });
    // The pictures lie one above the root and the face one above them: depth 400 gives 400, 401
    // and 402. SEPARATE_DEPTH must stay larger than this span, or neighbouring characters would
    // interleave.
    _baseDepthProperty.subscribe(this, [this](int depth) {
        _rootWidget->setDepth(depth);
        _characterSprite->setDepth(depth + 1);
        _characterTexture->setDepth(depth + 1);
        _emotionSprite->setDepth(depth + 2);
    });
}

void TQTalkCharacterBase::show(const Chara& chara) {
    // Must come before the widgets change: a blink still running would put the former face's
    // sprite names on the new one.
    ReGenerateCompositeDisposable();
    for (auto* part : {_characterSprite->object(), _characterTexture->object(), _emotionSprite->object()})
        part->setActive(false);
    const auto x = float(PositionCodeToPosition(chara->Position));
    const float way = x == POSX_LEFT ? -1 : 1; // pictures look to the left: who stands there turns to the others
    _figure->setScale({way, 1, 1});
    if (chara->ImageAtlas) {
        // The body offset is mirrored along with the figure: with Body_X 30, the left place gives
        // -200 + 30 = -170 and the right one 200 - 30 = 170.
        object()->setPosition({x - way * (chara->EmotionInfo ? float(chara->EmotionInfo->Body_X) : 0), 0, 0});
        _characterSprite->setSprite(chara->ImageAtlas, chara->Image);
        showInOwnSize(*_characterSprite);
        if (chara->EmotionInfo) showFace(chara);
    } else if (chara->ImageTexture) {
        // Raises the texture by a quarter of its height: one 800 high lies 200 up.
        object()->setPosition({x, chara->ImageTexture->size().y / 4, 0});
        _characterTexture->setTexture(chara->ImageTexture);
        showInOwnSize(*_characterTexture);
    }
    _baseDepthProperty = PositionCodeToDepth(chara->Position);
    object()->setActive(true);
    // Started last, so that a command finds the figure placed and active. It belongs to the
    // current change, and WAIT or the next entry ends it.
    if (!chara->CharaCommand.empty())
        ExecuteCharacterCommandObservable(chara->CharaCommand).subscribe(CompositeDisposable());
}

void TQTalkCharacterBase::SetSpeaking(bool speaks) {
    // Plays a motion only when the value changes. As _speaks begins as true, a first call with
    // true plays nothing.
    if (std::exchange(_speaks, speaks) == speaks) return;
    if (auto* light = _figure->get<Tweener>()) light->PlayAlone(speaks ? "Speak" : "Listen");
}

// Needs both ImageAtlas and EmotionInfo, which show() has checked. On the early return the face
// stays hidden, as show() left it.
void TQTalkCharacterBase::showFace(const Chara& chara) {
    _emotionSprite->object()->setPosition({float(chara->EmotionInfo->Face_X), -float(chara->EmotionInfo->Face_Y), 0});
    _emotionSprite->setSprite(chara->ImageAtlas, face(chara, EMOTION_ANIMATION_FRAME_1));
    if (!chara->ImageAtlas->find(_emotionSprite->sprite())) return; // the figure has a face of its own
    showInOwnSize(*_emotionSprite);
    EmotionAnimationSpriteNameAsObservable(chara)
        .takeWhile([this] { return bool(_emotionSprite); })
        .subscribe(CompositeDisposable(), [this](const std::string& name) { _emotionSprite->setSprite(name); });
}

Observable<std::string> TQTalkCharacterBase::EmotionAnimationSpriteNameAsObservable(Chara chara) {
    return engine::stream<std::string>([chara](engine::Out<std::string> out) -> Routine {
        while (true) {
            // Each wait comes before its frame. The eyes stay open for 0.5 to 3 seconds, counting
            // the first wait of the next round, and are shut for 0.1. The random waits are drawn
            // anew each round, so characters don't blink in step.
            const std::pair<double, const char*> blink[] = {{engine::randomFloat(0, 1), EMOTION_ANIMATION_FRAME_1},
                                                            {engine::randomFloat(0.5f, 2), EMOTION_ANIMATION_FRAME_2},
                                                            {0.03, EMOTION_ANIMATION_FRAME_3},
                                                            {0.1, EMOTION_ANIMATION_FRAME_2},
                                                            {0.03, EMOTION_ANIMATION_FRAME_1}};
            for (auto [wait, frame] : blink) {
                co_await seconds(wait);
                out(face(chara, frame));
            }
        }
    });
}

int TQTalkCharacterBase::PositionCodeToPosition(std::string_view code) const {
    switch (code.empty() ? 0 : code[0]) {
    case 'L':
    case 'l': return POSX_LEFT;
    case 'C':
    case 'c': return POSX_CENTER;
    case 'R':
    case 'r': return POSX_RIGHT;
    default: return ERROR;
    }
}

// "R" and "R0" give 500, "R2" gives 500 - 2 * 50 = 400, and "R9" gives 50. A second character that
// is no digit gives ERROR.
int TQTalkCharacterBase::PositionCodeToDepth(std::string_view code) const {
    if (code.size() < 2) return MAX_DEPTH;
    return code[1] >= '0' && code[1] <= '9' ? MAX_DEPTH - (code[1] - '0') * SEPARATE_DEPTH : ERROR;
}
