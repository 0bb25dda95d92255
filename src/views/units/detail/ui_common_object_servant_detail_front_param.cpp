/*
 * Draws the front of a unit's card and switches it between values and skins. `SetUpSkins` builds
 * the skin cells first, as `SetUp` then marks the worn one and remembers which to centre on;
 * `switchSkinUIEnabled` chooses the view. For a gain, `ShowBefore` puts the old values over those
 * from `SetUp` and leaves a callback with the gauge, and `PlayGain` starts the filling that calls
 * it. `_skinCellList` is the shared sign of whether there is a skin list: empty means none.
 */
#include "views/units/detail/ui_common_object_servant_detail_front_param.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/picture.hpp"
#include "ui/shown_copy.hpp"
#include "views/units/detail/release_steps.hpp"
#include "views/units/locks/lock_on.hpp"
#include "views/units/skins/ui_object_common_skin_cell.hpp"
#include <algorithm>

COMPONENT(UICommonObject_ServantDetailFrontParam)

using Front = UICommonObject_ServantDetailFrontParam;
using Gauge = UICommonObject_ServantDetailLevelupGauge;
using Sender = UIPageCommon_ServantDetail_Sender;
using Unit = ParsedData_ServantUniq;

// Both are needed: the opener's leave and a unit that the player owns. It decides for the skin
// cells and for the default-skin button alike.
static bool mayDress(const Sender& sender) { return sender._isSwitchingSkinEnabled && sender._servantInfo->IsOwned(); }

void Front::describe(Describe<Front> d) {
    d.field("MainTexture", &Front::MainTexture)
        .field("MainTextureMask", &Front::MainTextureMask)
        .field("BackTexture", &Front::BackTexture)
        .field("_labelName", &Front::_labelName)
        .field("_labelHp", &Front::_labelHp)
        .field("_labelAtk", &Front::_labelAtk)
        .field("_labelSpeed", &Front::_labelSpeed)
        .field("_labelCharge", &Front::_labelCharge)
        .field("_labelSkill", &Front::_labelSkill)
        .field("_labelAbility1", &Front::_labelAbility1)
        .field("_labelAbility2", &Front::_labelAbility2)
        .field("_skillHeadings", &Front::_skillHeadings)
        .field("_skillLines", &Front::_skillLines)
        .field("_labelCost", &Front::_labelCost)
        .field("_labelType", &Front::_labelType)
        .field("_labelCostMax", &Front::_labelCostMax)
        .field("_labelGreatAffinity", &Front::_labelGreatAffinity)
        .field("_labelGoodAffinity", &Front::_labelGoodAffinity)
        .field("_labelFineAffinity", &Front::_labelFineAffinity)
        .field("_labelAffinity", &Front::_labelAffinity)
        .field("_attributeSprite", &Front::_attributeSprite)
        .field("_rareSprite", &Front::_rareSprite)
        .field("_rareIcon", &Front::_rareIcon)
        .field("_masterySprite", &Front::_masterySprite)
        .field("_ownerSprite", &Front::_ownerSprite)
        .field("_lockSprite", &Front::_lockSprite)
        .field("_statusView", &Front::_statusView)
        .field("_heroRoot", &Front::_heroRoot)
        .field("_servantRoot", &Front::_servantRoot)
        .field("_chargeIcon", &Front::_chargeIcon)
        .field("_chargeGrid", &Front::_chargeGrid)
        .field("_mixParticle", &Front::_mixParticle)
        .field("_gauge", &Front::_gauge)
        .field("_plusHp", &Front::_plusHp)
        .field("_plusAtk", &Front::_plusAtk)
        .field("_plusSpeed", &Front::_plusSpeed)
        .field("btLockon", &Front::btLockon)
        .field("btSearch", &Front::btSearch)
        .field("btnBBS", &Front::btnBBS)
        .field("btFullImage", &Front::btFullImage)
        .field("btPageJumpFront", &Front::btPageJumpFront)
        .field("btFrontToBack", &Front::btFrontToBack)
        .field("_heroTurn", &Front::_heroTurn)
        .field("_servantTurn", &Front::_servantTurn)
        .field("_skinView", &Front::_skinView)
        .field("btShowSkinList", &Front::btShowSkinList)
        .field("btShowStatus", &Front::btShowStatus)
        .field("btDefaultSkin", &Front::btDefaultSkin)
        .field("_skinCenter", &Front::_skinCenter);
}

void Front::SetUp(const Sender& sender) {
    const Unit& unit = *sender._servantInfo;
    const bool hero = unit.IsHero();
    _labelName->setText(unit.Name());
    // The number is padded to two digits: attribute 3 asks for the sprite ending in "03".
    _attributeSprite->setSprite(formatText("CommonUI_ico_attribute_{0:00}", unit.ATTRIBUTE()));
    _ownerSprite->setSprite(unit.IsOwned() ? "CharaFormationScreen_deco_05" : "CharaFormationScreen_deco_04");
    SetParam(unit.HP(), unit.ATK(), unit.SPD());
    showSkills(unit);
    // Heroes and servants share one card, so each part is set both ways, and just the labels of
    // the shown kind are filled below.
    for (Object* part : {_heroRoot.get(), _heroTurn.get(), _masterySprite->object()}) part->setActive(hero);
    for (Object* part : {_servantRoot.get(), _servantTurn.get(), _rareSprite->object(), _rareIcon->object()})
        part->setActive(!hero);
    hero ? showHero(unit) : showServant(unit);

    btPageJumpFront->setActive(!sender._textPageJump.empty());
    btPageJumpFront->below<UILabel>()->setText(sender._textPageJump);
    // A hero's card can be turned over even in the tutorial. A servant's needs the sender's leave
    // and no tutorial.
    btFrontToBack->setActive(hero || (sender._isDetailButton && !inTutorial()));
    btFullImage->setActive(unit.OwnsLook());
    for (auto& button : {btLockon, btSearch, btnBBS}) button->setActive(!inTutorial());
    setUpLockonButton(unit.ChrInfo()->OWNER_LOCK_FLG);
    // Relies on the cells from `SetUpSkins`. Without any, it sets the default-skin button and
    // nothing more.
    setCurrentSkin(sender);
}

// Used for the present values as well as for those before and after a gain, so speed is put
// through `tenthsText` the same way each time.
void Front::SetParam(int hp, int atk, int spd) {
    _labelHp->setText(std::to_string(hp));
    _labelAtk->setText(std::to_string(atk));
    _labelSpeed->setText(tenthsText(spd));
}

void Front::showHero(const Unit& hero) {
    showPicture(*_masterySprite, masteryResID(hero.LEVEL()));
    _labelCostMax->setText(std::to_string(hero.COST()));
    // Mind the label names: the Great label takes the FINE cost and the Good label the plain one,
    // while `_labelFineAffinity` and `_labelAffinity` show type names.
    _labelGreatAffinity->setText(formatText(WORD_LIST::FORMATION_UI_GREAT_AFFINITY, hero.FINE_AFFINITY_COST_1()));
    _labelGoodAffinity->setText(formatText(WORD_LIST::FORMATION_UI_GOOD_AFFINITY, hero.AFFINITY_COST_1()));
    _labelFineAffinity->setText(hero.UNIT_TYPE_NAME_1());
    // The slash appears only with a third type: "B/C" with one, "B" without.
    _labelAffinity->setText(hero.UNIT_TYPE_NAME_2() +
                            (hero.UNIT_TYPE_NAME_3().empty() ? "" : "/" + hero.UNIT_TYPE_NAME_3()));
}

void Front::showServant(const Unit& servant) {
    // Integer division picks the picture: RARE 30 gives 3, and so the name ending in "03".
    showPicture(*_rareSprite, formatText("RES_ID_COMMONUI_ICO_RARE_0{0}", servant.RARE() / 10));
    showPicture(*_rareIcon, formatText("RES_ID_COMMONUI_ICO_RARE_01_0{0}", servant.RARE() / 10));
    _labelCost->setText(std::to_string(servant.COST()));
    _labelType->setText(servant.GetUnitTypeName());
    _gauge->SetUp(readingOf(servant), servant.MAX_LEVEL());
}

void Front::showSkills(const Unit& unit) {
    const auto charges = unit.GetSelectSkillInfo(Unit::SKILL_DIV_CHARGE);
    const auto abilities = unit.GetSelectSkillInfo(Unit::SKILL_DIV_ABILITY);
    _labelCharge->setText(WORD_LIST::MAIN_GAME_ITEM_CHAGE +
                          std::string(charges.empty() ? "" : "\n")); // its lamps stand below the word
    // Three rows: the first charge skill, the first ability and the last ability. With three
    // abilities the middle one is not shown, and a single ability fills only its first row. A
    // skill whose text is empty counts as absent.
    const std::string details[] = {charges.empty() ? "" : charges[0]->SKILL_DETAIL,
                                   abilities.empty() ? "" : abilities[0]->SKILL_DETAIL,
                                   abilities.size() < 2 ? "" : abilities.items().back()->SKILL_DETAIL};
    // True if exactly two of the three texts are empty. With all three empty it is false, and the
    // rows keep the smaller size.
    const bool isOnlyOne = std::ranges::count(details, "") == std::ssize(details) - 1;
    UILabel* const rows[] = {_labelSkill.get(), _labelAbility1.get(), _labelAbility2.get()};
    for (std::size_t i = 0; i < std::size(rows); ++i) {
        const bool has = !details[i].empty();
        rows[i]->setText(has ? details[i] : "-");
        rows[i]->setAlpha(has ? 1 : 0.3f);
        rows[i]->setFontSize(isOnlyOne ? 23 : 19);
        // The larger font is tried first and measured; a lone skill too tall for its label at 23
        // falls back to 19.
        if (rows[i]->printedSize().y > rows[i]->size().y) rows[i]->setFontSize(19);
        _skillHeadings[i]->setActive(has);
        if (i > 0) _skillLines[i - 1]->setActive(has && !details[i - 1].empty());
    }

    constexpr int room = 8; // two rows
    // A CHARGE_COUNT of 10 is drawn as 8 lamps, and no charge skill as none.
    const int count = charges.empty() ? 0 : std::min(charges[0]->CHARGE_COUNT, room);
    // Lamps already there are counted, so a redraw adds only the lacking ones: 3 present and 5
    // wanted makes two copies.
    Object& lamps = *_chargeGrid->object();
    while (int(lamps.children().size()) < count) shownCopy(*_chargeIcon, lamps);
    _chargeGrid->reposition();
}

// Kept apart from `SetUp` so that a changed lock can be drawn from its flag alone.
void Front::setUpLockonButton(int lockFlg) { showLock(*_lockSprite, lockFlg); }

// ---- skins

void Front::SetUpSkins(const Sender& sender, const engine::Template& cell) {
    const auto& skins = sender._servantInfo->ChrInfo()->SKIN_LIST;
    // A single skin leaves nothing to choose, so a list takes two. On leaving here the cell list
    // stays empty and `_isShowSkinListFirst` false, and the card shows its values.
    if (!sender._isSkinListEnable || skins.size() < 2 || inTutorial()) return;
    _isShowSkinListFirst = sender._isShowSkinListFirst;
    for (auto& skin : skins) {
        // Cells are appended without a look at earlier ones; a second call would double them.
        _skinCellList.push_back(CreateWork(cell, *_skinCenter->object())->get<UIObjectCommon_SkinCell>());
        _skinCellList.back()->SetUp(skin, mayDress(sender));
    }
    // Done before the centring may be destroyed, as the grid is reached through it.
    _skinCenter->get<UIGrid>()->reposition();
    // Two can be seen whole, and needn't slide. From the list of all skins he comes for one: that is in the middle.
    if (_skinCellList.size() == 2 && !_isShowSkinListFirst) _skinCenter->destroy();
    btDefaultSkin->object()->setActive(mayDress(sender));
}

void Front::setCurrentSkin(const Sender& sender) {
    const API_common::charaInfo& unit = *sender._servantInfo->ChrInfo();
    // A SKIN_ITEM_CODE of 0 means that no skin is worn, and the unit's own code stands for its
    // default look. With ITEM_CODE 100, code 0 gives 100 and disables the default button; 205
    // gives 205 and enables it.
    const int worn = unit.SKIN_ITEM_CODE ? unit.SKIN_ITEM_CODE : unit.ITEM_CODE;
    btDefaultSkin->setEnabled(worn != unit.ITEM_CODE);
    for (auto& cell : _skinCellList) {
        // The worn cell goes by item code but the shown one by picture path, so the two can
        // differ. If no path matches, `_shownCell` stays as it was.
        cell->Show(worn);
        // The skin list opens a unit in a look that it needn't wear.
        if (cell->SkinInfo()->FILE_PATH == unit.FILE_PATH) _shownCell = cell->object();
    }
}

void Front::switchSkinUIEnabled(bool enabled) {
    // Asking for skins without a list leaves the values in view, so the card is never blank.
    const bool hasList = !_skinCellList.empty(), shown = enabled && hasList;
    _skinView->setActive(shown);
    _statusView->setActive(!shown);
    // When the list comes first, neither switch button is offered. Otherwise one at most is
    // active, the one leading to the other view, and this one only if there is a list.
    btShowSkinList->setActive(hasList && !_isShowSkinListFirst && !shown);
    btShowStatus->setActive(!_isShowSkinListFirst && shown);
    // Jumps without sliding, since the list is only now coming into view. It follows the
    // activation above.
    if (shown) CenterOnShownSkin(true);
}

void Front::CenterOnShownSkin(bool atOnce) {
    // Either may be missing: no cell matched the picture, or the centring was destroyed for a pair
    // of skins.
    if (_shownCell && _skinCenter) _skinCenter->centerOn(_shownCell.get(), atOnce);
}

// ---- a gain

void Front::ShowBefore(Ref<API_common::getUnitResult> gain) {
    // Belongs after `SetUp`, which writes the present values into the same labels and gauge and
    // would cover these.
    SetParam(gain->BEFORE_HP, gain->BEFORE_ATTACK, gain->BEFORE_SPEED);
    // The callback holds `gain` by reference count, so the record lives until the gauge has
    // filled. Calls that bring no new level are ignored.
    _gauge->SetUp(Gauge::Before(*gain), gain->charaInfo->MAX_LEVEL, [this, gain](auto&, bool levelUp) {
        if (!levelUp) return;
        // Counted from the old values and not from what the labels show, so repeated calls end at
        // the same sum: 500 HP and a gain of 40 read 540 even after two levels.
        SetParam(gain->BEFORE_HP + gain->HP_PLUS, gain->BEFORE_ATTACK + gain->ATTACK_PLUS,
                 gain->BEFORE_SPEED + gain->SPEED_PLUS);
        PlayLevelupAnimationFront(gain->HP_PLUS, gain->ATTACK_PLUS, gain->SPEED_PLUS);
    });
}

engine::Running Front::PlayGain(const API_common::getUnitResult& gain) {
    // The level is compared as well because experience within a level starts afresh: going from
    // level 3 with 80 to level 4 with 10 is a gain, though 10 is less than 80.
    _mixParticle->setActive(gain.CURRENT_LEVEL > gain.BEFORE_LEVEL ||
                            gain.INTERVAL_GET_EXP > gain.BEFORE_INTERVAL_GET_EXP);
    // The values rise through the callback given in `ShowBefore`, so that has to come first.
    return _gauge->Play(Gauge::After(gain));
}

void Front::PlayLevelupAnimationFront(int hp, int atk, int spd) {
    auto popUp = [](Tweener& plus, const std::string& text) {
        plus.object()->below<UILabel>()->setText("+" + text);
        plus.Play("StateStart");
    };
    // Only values that really rose pop up: gains of 40, 0 and 5 play HP and speed and leave attack
    // still.
    if (hp > 0) popUp(*_plusHp, std::to_string(hp));
    if (atk > 0) popUp(*_plusAtk, std::to_string(atk));
    if (spd > 0) popUp(*_plusSpeed, tenthsText(spd));
}
