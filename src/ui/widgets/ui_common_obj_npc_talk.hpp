// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

/// Somebody says one line: the bubble rises, stays a while, fades, and removes itself.
class UICommonObjNPCTalk : public Component {
public:
    static constexpr const char* TEMPLATE_RESID = "RES_ID_UICOMMONOBJNPCTALK";
    static void describe(Describe<UICommonObjNPCTalk>);

    /// Makes one under `parent` for each subscriber, and tells it. It stays hidden until the speaker's picture is here.
    static Observable<Handle<UICommonObjNPCTalk>> CreateObjectAsObservable(Handle<Object> parent, std::string comment,
                                                                           std::string spriteResID);
    void closeTalk();

protected:
    void onCreate() override;

private:
    static Task<Handle<UICommonObjNPCTalk>> create(Handle<Object> parent, std::string comment, std::string spriteResID);

    float autoCloseTime = 3;
    Handle<UILabel> talkLabel;
    Handle<UISprite> talkCharacter;
};
