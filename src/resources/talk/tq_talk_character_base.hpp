#pragma once
#include "core/widgets.hpp"
#include "resources/talk/tq_talk_data.hpp"
#include "resources/talk/tq_talk_system_object_base.hpp"
#include <limits>

/// A character of a talk: a figure of an atlas, on which a face lies and blinks, or a still texture.
class TQTalkCharacterBase : public TQTalkSystemObjectBase {
public:
    static constexpr int MAX_DEPTH = 500, SEPARATE_DEPTH = 50;
    static constexpr int POSX_LEFT = -200, POSX_CENTER = 0, POSX_RIGHT = 200;
    /// What a position code gives that can't be read: far off the page, or behind all others.
    static constexpr int ERROR = std::numeric_limits<int>::min();
    /// A face's sprite, of the image, the emotion and a frame: its eyes open, half shut, shut.
    static constexpr const char* EMOTION_FORMAT = "{0}_{1}_{2}";
    static constexpr const char *EMOTION_ANIMATION_FRAME_1 = "01", *EMOTION_ANIMATION_FRAME_2 = "02",
                                *EMOTION_ANIMATION_FRAME_3 = "03";

    static void describe(Describe<TQTalkCharacterBase>);

    int CharaID = 0;
    /// Its entry in the current step. None leaves it as it is.
    ReactiveProperty<Ref<const TQTalkData::TQTalkChara>> TalkCharaData;
    const ReactiveProperty<int>& BaseDepth() const { return _baseDepthProperty; }
    /// Who listens stands in less light: the figure's motions "Speak" and "Listen", if its template has them.
    void SetSpeaking(bool);

protected:
    void DelivedSetupOnStart() override;

    virtual Observable<engine::Unit> ExecuteCharacterCommandObservable(const std::string& command) = 0;
    /// The sprites of its face as it blinks, without end.
    virtual Observable<std::string> EmotionAnimationSpriteNameAsObservable(Ref<const TQTalkData::TQTalkChara>);
    /// A position code is L, C or R, and maybe a digit: the higher, the farther behind.
    virtual int PositionCodeToPosition(std::string_view code) const;
    virtual int PositionCodeToDepth(std::string_view code) const;

private:
    void show(const Ref<const TQTalkData::TQTalkChara>&);
    void showFace(const Ref<const TQTalkData::TQTalkChara>&);

    Handle<UISprite> _characterSprite, _emotionSprite;
    Handle<UITexture> _characterTexture;
    Handle<UIWidget> _rootWidget;
    Handle<Object> _figure; ///< holds the three pictures
    ReactiveProperty<int> _baseDepthProperty;
    bool _speaks = true;
};
