#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

class MGChrParam;

/// All about one unit of the battle: its values as they are now, its skills, and what ails or shields it.
class MGObject_SkillDetail : public Component {
public:
    static void describe(Describe<MGObject_SkillDetail>);
    void SetCharacterParam(const MGChrParam&);
    /// Shows the same unit anew.
    void Renew();
    /// Is it this unit's?
    bool getEqual(const MGChrParam&) const;
    /// Closes, with a sound.
    void setHideClear();

private:
    void showSkills(const MGChrParam&);

    Handle<UISprite> _charaSprite, _iconFrame, _iconAttribute, _skillSprite, _levelSprite;
    Handle<UILabel> _nameLabel, _atkLabel, _spdLabel, _hpLabel, _costLabel, _costType, _raceLabel;
    Handle<UILabel> _chargeDetailLabel, _statusErrorLabel;
    std::vector<Handle<UILabel>> _abilityDetailLabelList;
    int _chrId = 0;
    bool _isEnemy = false;
};
