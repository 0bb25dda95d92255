#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"
#include "resources/loading/sprite_pair.hpp"
#include "views/units/character_thumbnail_info.hpp"
#include <functional>

/// A unit's card: picture, frame, attribute, attack and life, lamps, mastery. It loads its pictures itself.
///
/// A page has one, of any size, with a line of its template; `data=false`, `empty=false`, `attribute=true`,
/// `mastery=false` and `taps=true` there say what the setters below say.
///
///     _hero 24,200,96,96 thumbnail data=false taps=true
///
///     _hero->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*unit));
class UICommonObject_CharacterThumbnail : public AppCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UICOMMONOBJECT_CHARACTERTHUMBNAIL";
    using Info = Ref<CharacterThumbnailInfo>;

    static void describe(Describe<UICommonObject_CharacterThumbnail>);

    struct Options {
        bool colliderEnabled = false, buttonEnabled = false;
        bool isShowData = true, isShowEmpty = false, isShowAttributeOnly = false, isShowHeroMastery = true;
    };
    /// For those that code makes: one of the template `RES_ID` that fills the widget and lies above it. None when the
    /// template is no thumbnail.
    static UICommonObject_CharacterThumbnail* CreateThumbnail(const engine::Template&, UIWidget& rootWidget, Options);
    /// Scales it to the size of that widget.
    void MatchWidgetSize(const UIWidget& target);

    /// The unit shown. None: an empty slot.
    const Info& CharacterInfo() const { return _characterInfo; }
    void CharacterInfo(Info);

    /// Attack, life, lamps and attribute.
    bool IsShowData() const { return _isShowData; }
    void IsShowData(bool show) { _isShowData = show, showParts(); }
    /// The attribute, though the rest of the data is hidden.
    bool IsShowAttributeOnly() const { return _isShowAttributeOnly; }
    void IsShowAttributeOnly(bool show) { _isShowAttributeOnly = show, showParts(); }
    bool IsShowHeroMastery() const { return _isShowHeroMastery; }
    void IsShowHeroMastery(bool show) { _isShowHeroMastery = show, showParts(); }
    /// The picture of an empty slot, while it has no unit.
    bool IsShowEmpty() const { return _isShowEmpty; }
    void IsShowEmpty(bool show) { _isShowEmpty = show, showParts(); }

    /// Does it take touches, or let them through?
    bool ColliderEnabled() const;
    void ColliderEnabled(bool);
    /// Does a tap do something? It looks the same either way.
    bool ButtonEnabled() const;
    void ButtonEnabled(bool);
    /// The one handler of taps, with the unit shown then. Without one they go to the page, by the object's name.
    void OnClick(std::function<void(const Info&)>);

    /// Tints of the picture, and of all round it. They are asked for each new unit, and by `UpdateColor`: maybe with
    /// none.
    std::function<engine::Color(const Info&)> ChangeCharacterColorFunction, ChangeFrameColorFunction;
    void UpdateColor();
    /// From now on a unit without life is red.
    void TintTheFallen();

protected:
    void onCreate() override;

private:
    void showParts();
    void draw();
    void showLoading(bool);

    Handle<Object> _card, _emptyView, _dataView, _loadingView;
    Handle<UISprite> _characterSprite, _frameSprite, _attributeSprite, _hpBackground, _skillBackground, _masterySprite;
    Handle<UILabel> _hpLabel, _atkLabel;
    std::vector<Handle<UISprite>> _chargePips;
    Handle<Tween> _spinner;
    bool _isShowData = true, _isShowHeroMastery = true, _isShowAttributeOnly = false, _isShowEmpty = true;
    bool _takesTaps = false; ///< at first
    SpritePair _ownFrame;    ///< the template's

    Info _characterInfo;
    Scope _pictures{this};
};
