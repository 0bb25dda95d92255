/*
 * Fills a disciple's card and keeps the record in step with what the card shows. SetData stores
 * the shared record and writes the labels, the name and the use flag by way of ChangeName and
 * ChangeUseFlg, which also serve for later changes. ShowFigure loads from the paths in that
 * record. So SetData has to come before the other three.
 */
#include "features/home/disciple/ui_object_mypage_mini_chara_dialog.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "resources/minis/mini_chara_manager_base.hpp"

/// A card's figure only idles.
class UIObject_MypageMiniCharaDialog_MiniChar : public MiniCharaManagerBase {
    void initMotion() override {
        // The base goes first, so that the idle loop is the last motion asked for.
        MiniCharaManagerBase::initMotion();
        ChangeMotion(false, MOTION_TYPE::IDLE_MYPAGE, TIMES_PLAY::LOOP);
    }
};
COMPONENT(UIObject_MypageMiniCharaDialog_MiniChar)

using Card = UIObject_MypageMiniCharaDialog;
COMPONENT(UIObject_MypageMiniCharaDialog)

void Card::describe(Describe<Card> d) {
    d.field("_labelCurrentRating", &Card::_labelCurrentRating)
        .field("_labelBestRating", &Card::_labelBestRating)
        .field("_labelBattleResult", &Card::_labelBattleResult)
        .field("_labelDecipleName", &Card::_labelDecipleName)
        .field("_labelGetVm", &Card::_labelGetVm)
        .field("_btnSetDiciple", &Card::_btnSetDiciple)
        .field("_goDeciple", &Card::_goDeciple)
        .field("miniChrMng", &Card::miniChrMng);
}

void Card::SetData(Info info) {
    _miniCharaInfo = info;
    // The total isn't in the record but is added up here: 5 wins, 3 losses and 2 draws give 10, 5,
    // 3, 2.
    _labelBattleResult->setText(formatText(WORD_LIST::MYPAGE_UI_MINI_CHARA_WIN_LOSE,
                                           info->WIN_COUNT + info->LOSE_COUNT + info->DRAW_COUNT, info->WIN_COUNT,
                                           info->LOSE_COUNT, info->DRAW_COUNT));
    _labelCurrentRating->setText(tenthsText(info->RATING_VALUE));
    _labelBestRating->setText(tenthsText(info->BEST_RATING_VALUE));
    _labelGetVm->setText(formatText(WORD_LIST::MYPAGE_UI_MINI_CHARA_GET_STAR, info->TOTAL_VM));
    // This passes the record's own string, so ChangeName assigns it to itself and only the label
    // changes.
    ChangeName(info->CHARA_NAME);
    ChangeUseFlg(info->USE_FLG == 1);
}

void Card::ChangeName(const std::string& name) {
    _miniCharaInfo->CHARA_NAME = name;
    _labelDecipleName->setText(name.empty() ? WORD_LIST::MYPAGE_UI_MINI_CHARA_NO_NAME : name);
}

void Card::ChangeUseFlg(bool used) {
    _miniCharaInfo->USE_FLG = used;
    // The disciple in use can't be chosen again: his button is off and his mark is on.
    _btnSetDiciple->setEnabled(!used);
    _goDeciple->setActive(used);
}

void Card::ShowFigure(bool shown) {
    miniChrMng->object()->setActive(shown);
    // The page calls this whenever a card is centred, so a card that stays in sight asks for the
    // same paths again.
    if (shown) miniChrMng->loadMiniChara(_miniCharaInfo->MASCOT_MOTION_FILE_PATH, _miniCharaInfo->MASCOT_FILE_PATH);
}
