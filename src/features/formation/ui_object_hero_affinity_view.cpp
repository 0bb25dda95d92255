#include "features/formation/ui_object_hero_affinity_view.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "views/units/parsed_data_servant.hpp"

COMPONENT(UIObject_HeroAffinityView)

void UIObject_HeroAffinityView::describe(Describe<UIObject_HeroAffinityView> d) {
    using T = UIObject_HeroAffinityView;
    d.field("_labelGreatAffinity", &T::_labelGreatAffinity)
        .field("_labelFineAffinity", &T::_labelFineAffinity)
        .field("_labelGoodAffinity", &T::_labelGoodAffinity)
        .field("_labelAffinity", &T::_labelAffinity);
}

static std::string orNone(const std::string& kins) {
    return kins.empty() ? formatText("[9890b0]{0}[-]", WORD_LIST::NOTHING) : kins;
}

void UIObject_HeroAffinityView::Show(const ParsedData_ServantStatic& hero) {
    const std::string& third = hero.UNIT_TYPE_NAME_3();
    _labelGreatAffinity->setText(formatText(WORD_LIST::FORMATION_UI_GREAT_AFFINITY, hero.FINE_AFFINITY_COST_1()));
    _labelFineAffinity->setText(orNone(hero.UNIT_TYPE_NAME_1()));
    _labelGoodAffinity->setText(formatText(WORD_LIST::FORMATION_UI_GOOD_AFFINITY, hero.AFFINITY_COST_1()));
    _labelAffinity->setText(orNone(hero.UNIT_TYPE_NAME_2() + (third.empty() ? "" : "/" + third)));
}
