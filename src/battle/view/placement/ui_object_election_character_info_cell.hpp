// Nothing uses it yet.
#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/records/record.hpp"
#include "core/widgets.hpp"

/// A unit of which the player knows only the face.
struct ElectionCharacterInfo {
    int DeckOrder = 0;
    std::string CharacterThumbnailResID;
    bool IsLeader = false;
};

/// Shows one, with "?" for its attack and life.
class UIObject_ElectionCharacterInfoCell : public AppCustomBehaviour {
public:
    static void describe(Describe<UIObject_ElectionCharacterInfoCell>);

    /// None: an empty slot.
    const Ref<ElectionCharacterInfo>& CharacterInfo() const { return _characterInfo; }
    void CharacterInfo(Ref<ElectionCharacterInfo>);

private:
    void onStart() override { CharacterInfo(_characterInfo); }

    Handle<Object> _emptyObject;
    Handle<UISprite> _characterThumbnailSprite;
    Handle<UILabel> _hpLabel, _atkLabel;
    std::vector<Handle<UISprite>> _skillPointSpriteList;
    Ref<ElectionCharacterInfo> _characterInfo;
};
