/*
 * Lays out the disciples as cards on a strip and lets the player turn, rename and choose them.
 * UIInit makes a card from each record and centres one; whenever a card reaches the centre,
 * UpdateOnCenter sets the arrows and the figures to match. UIButtonClicked finds the card above
 * the pressed button and passes it on to openRename or choose. Both change what the cards show
 * only after the server has agreed.
 */
#include "app/app_gnavi_static_param.hpp"
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/grid.hpp"
#include "features/home/disciple/ui_object_mypage_mini_chara_dialog.hpp"
#include "features/home/disciple/ui_page_mypage_deshi_name_change.hpp"
#include "features/home/home_senders.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <algorithm>

/// His disciples, a card each, to swipe through. It begins with the one in use.
class UIPageMypage_MiniCharacter : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMypage_MiniCharacter_Sender;
    static void describe(Describe<UIPageMypage_MiniCharacter>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    using Card = Handle<UIObject_MypageMiniCharaDialog>;

    int centerIndex() const;
    void UpdateOnCenter();
    void turnBy(int cards);
    void openRename(Card);
    Routine choose(Card);

    Handle<Object> _btnRight, _btnLeft; ///< named for the way that the cards move: the first leads to the one before
    Handle<UICenterOnChild> _center;
    // In the order of miniCharaList, which is also the order on the strip; centerIndex gives
    // places in it.
    std::vector<Card> _cards;
};
using Page = UIPageMypage_MiniCharacter;
COMPONENT(UIPageMypage_MiniCharacter)

void Page::describe(Describe<Page> d) {
    d.field("_btnRight", &Page::_btnRight).field("_btnLeft", &Page::_btnLeft).field("_center", &Page::_center);
}

Routine Page::UIInit() {
    constexpr const char* cardTemplate = "RES_ID_UIOBJECTMYPAGE_MINICHARADIALOG";
    Loader().Request(cardTemplate);
    // The template must be there before the loop below makes copies of it.
    co_await Loader().LoadWait();

    Card first;
    for (auto& disciple : NeedSenderObject<Sender>()->miniCharaList) {
        const Card card =
            CreateWork(*Loader().Get(cardTemplate), *_center->object())->get<UIObject_MypageMiniCharaDialog>();
        card->SetData(disciple);
        _cards.push_back(card);
        // The first card stands in until one in use turns up: the flags 0, 0, 1 end with the third
        // card, and 0, 0, 0 with the first.
        if (!first || disciple->USE_FLG == 1) first = card;
    }
    // Without a disciple nothing is subscribed or centred, so UpdateOnCenter doesn't run on an
    // empty strip.
    if (!first) co_return;
    _center->get<UIGrid>()->reposition();
    co_await nextFrame(); // the strip has started
    // Subscribed before the first centring, so that this one sets the arrows and figures too.
    _center->centered.subscribe(this, [this] { UpdateOnCenter(); });
    _center->centerOn(first->object(), true);
}

int Page::centerIndex() const {
    // When no card is the centred one, this gives the number of cards, one past the last place.
    return int(std::ranges::find(_cards, _center->centeredObject(), [](auto& card) { return card->object(); }) -
               _cards.begin());
}

/// Only those figures live that a swipe can bring into sight.
void Page::UpdateOnCenter() {
    // With three cards and the first in the centre, _btnRight is off, _btnLeft is on, and the
    // figures 0 and 1 are shown. With the middle one in the centre, both buttons are on and all
    // three figures are shown.
    const int center = centerIndex(), count = int(_cards.size());
    _btnRight->setActive(center > 0);
    _btnLeft->setActive(center + 1 < count);
    for (int i = 0; i < count; ++i) _cards[i]->ShowFigure(std::abs(i - center) <= 1);
}

void Page::turnBy(int cards) {
    // The clamp keeps the target on the strip: with four cards, a step of 1 from place 3 would be
    // 4 and becomes 3 again.
    _center->centerOn(_cards[std::clamp(centerIndex() + cards, 0, int(_cards.size()) - 1)]->object());
}

void Page::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    if (name == "btnClose") Close();
    if (name == "btnRight") turnBy(-1);
    if (name == "btnLeft") turnBy(1);
    if (name == "btnTips")
        run(notice(this, WORD_LIST::MYPAGE_UI_MINI_CHARA_DISCIPLE,
                   WORD_LIST::MYPAGE_UI_MINI_CHARA_DISCIPLE_DESCRIPTION));

    // The page's own buttons have no card above them. The branches below are for buttons that lie
    // on a card, and only they use it.
    const Card card = button.object()->above<UIObject_MypageMiniCharaDialog>();
    if (name == "btnName") openRename(card);
    if (name == "btnBBS")
        openBoard(*ContentRoot,
                  {MessageTargetCodeDiv::Disciple, card->Data()->CHARA_ID, WORD_LIST::MYPAGE_UI_MINI_CHARA_DISCIPLE});
    if (name == "btnDisciple") run(choose(card));
}

void Page::openRename(Card card) {
    auto sender = std::make_shared<UIPageMypage_DeshiNameChange::Sender>();
    sender->_miniCharaName = card->Data()->CHARA_NAME;
    sender->_miniCharaID = card->Data()->CHARA_ID;
    // The callback holds the card by its handle; ChangeName then renews both the label and the
    // shared record.
    sender->_changeCallback = [card](const std::string& name) { card->ChangeName(name); };
    ContentRoot->PageOpenOverFrame(UIPageMypage_DeshiNameChange::RES_ID, {.sender = sender});
}

Routine Page::choose(Card chosen) {
    // Keeps its own reference to the record, which is needed again after the wait for the server.
    const auto disciple = chosen->Data();
    const auto answer = co_await loadResult<API_chara_updateMascot::result>(
        {{"chara_id", disciple->CHARA_ID}, {"action_div", API_chara_updateMascot::Choose}});
    if (!answer) co_return;
    // No flag has been touched yet, so after a refusal the cards still show the earlier choice.
    if (answer->errorCd != 0) co_return co_await refusalNotice(this);
    // One pass marks the chosen card and clears the others, so that just one stays in use.
    for (auto& card : _cards) card->ChangeUseFlg(card.get() == chosen.get());

    auto state = AppGNaviStaticParam::Instance();
    if (!state->GlobalInfo()) co_return; // it will come with the new one
    state->Mascot_Motion_File_Path() = disciple->MASCOT_MOTION_FILE_PATH;
    state->Mascot_File_Path() = disciple->MASCOT_FILE_PATH;
    // Set after both paths, so that whoever acts on the flag finds the new ones.
    state->ReloadMiniChara = true;
}
