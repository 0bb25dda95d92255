// Nothing uses it yet.
#pragma once
#include "core/records/common.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// What a draw has made of a unit, in numbers: each as it was and as it is.
class UIObjectGacha_UnitInfoCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGacha_UnitInfoCell>);
    void SetUp(const Ref<API_common::getUnitResult>&);

private:
    Handle<UILabel> _labelName, _labelLevel, _labelExp, _labelHp, _labelAttack, _labelSpeed, _labelGetDiv, _labelPt;
};

/// The icon and name of something that a draw has brought.
class UIObj_GachaGetView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObj_GachaGetView>);
    void setInfo(const std::string& filePath, std::string name);

private:
    Handle<UISprite> _resultSprite;
    Handle<UILabel> _nameLabel;
};
