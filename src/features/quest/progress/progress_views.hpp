#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "views/stages/stage_progress_info.hpp"

class UICommonObject_CharacterThumbnail;

// The parts of the page between a stage's battles.

/// A line from one place to another, as thick as its template has it.
class UIObj_LineObj : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObj_LineObj>);
    void setLinePosition(Vec3 from, Vec3 to);

private:
    Handle<UISprite> lineSprite;
};

/// A wave's stone: who waits on it, or else the sign of a battle, and a mark once it is won.
class UIObject_WavePointer : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_WavePointer>);
    void WaveInfo(const StageProgressInfo::WaveInfo&, bool isWon);

private:
    Handle<UISprite> _captureTargetSprite;
    Handle<Object> _battleSign, _wonMark;
};

/// The way through the stage: a stone for each wave, and a lantern over the one that comes next.
class UIObject_StageProgressView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_StageProgressView>);
    /// Once.
    void Show(const StageProgressInfo&);

private:
    Handle<Object> _pointerRoot;
    float _fieldWidth = 0;
    Handle<Object> _pointerTemplate, _lineTemplate; ///< hidden: each stone and line is a copy
    Handle<Object> _cursor;
};

/// One of the bottles that he took along. The template's look is that of one not yet thrown.
class UIObject_StageCrystal : public Component {
public:
    static void describe(Describe<UIObject_StageCrystal>);
    void SetSuccessCrystal();
    void SetFailedCrystal();

private:
    Handle<UISprite> _sprCrystal;
    Handle<UILabel> _label;
};

/// His hero and servants, with the life that they have left. The fallen are red.
class UIObject_UsingPartyInfoView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_UsingPartyInfoView>);
    void PartyInfo(const StageProgressInfo::PartyInfo&);

private:
    Handle<UILabel> _partyNameLabel;
    Handle<UICommonObject_CharacterThumbnail> _heroThumbnail;
    std::vector<Handle<UICommonObject_CharacterThumbnail>> _unitThumbnailList; ///< by deck order, from 2
};
