#include "features/quest/doors/ui_page_tutorial_tips_disp.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/lists/ui_template_scroll_grid_base.hpp"
#include "ui/ui_page_app_base.hpp"
#include <algorithm>
#include <span>

namespace {

using MODE = UIPageTutorial_TipsDisp_Sender::MODE;

constexpr const char* cardTemplate = "RES_ID_UIObjectTutorial_TipsDispCell";

struct Card {
    const char *picture, *title, *text;
};
static const Card cards[] = {
    {"RES_ID_TUTORIALSCREEN_TIPS_01", WORD_LIST::TUTORIAL_TIPS_1_TITLE, WORD_LIST::TUTORIAL_TIPS_1_MESSAGE},
    {"RES_ID_TUTORIALSCREEN_TIPS_02", WORD_LIST::TUTORIAL_TIPS_2_TITLE, WORD_LIST::TUTORIAL_TIPS_2_MESSAGE},
    {"RES_ID_TUTORIALSCREEN_TIPS_03", WORD_LIST::TUTORIAL_TIPS_3_TITLE, WORD_LIST::TUTORIAL_TIPS_3_MESSAGE},
    {"RES_ID_TUTORIALSCREEN_TIPS_04", WORD_LIST::TUTORIAL_TIPS_4_TITLE, WORD_LIST::TUTORIAL_TIPS_4_MESSAGE},
    {"RES_ID_TUTORIALSCREEN_TIPS_05", WORD_LIST::TUTORIAL_TIPS_5_TITLE, WORD_LIST::TUTORIAL_TIPS_5_MESSAGE},
};

std::span<const Card> cardsOf(MODE mode) {
    switch (mode) {
    case MODE::TIPS_TUTORIAL_0020_01: return std::span(cards).first(3);
    case MODE::TIPS_TUTORIAL_0020_02: return std::span(cards).subspan(3, 1);
    case MODE::TIPS_TUTORIAL_0020_03: return std::span(cards).last(1);
    default: return cards;
    }
}

} // namespace

class UIObjectTutorial_TipsDispCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectTutorial_TipsDispCell> d) {
        using Cell = UIObjectTutorial_TipsDispCell;
        d.field("_tipsImage", &Cell::_tipsImage)
            .field("_tipsTitle", &Cell::_tipsTitle)
            .field("_tipsDetail", &Cell::_tipsDetail)
            .field("_countLabel", &Cell::_countLabel);
    }

    void Setup(std::shared_ptr<Texture> picture, std::string title, std::string detail, int number, int total) {
        _tipsImage->setTexture(std::move(picture));
        _tipsTitle->setText(std::move(title));
        _tipsDetail->setText(std::move(detail));
        _countLabel->setText(std::to_string(number) + "/" + std::to_string(total));
    }

private:
    Handle<UITexture> _tipsImage;
    Handle<UILabel> _tipsTitle, _tipsDetail, _countLabel;
};
COMPONENT(UIObjectTutorial_TipsDispCell)

/// Cards about a battle's rules, to leaf through: some of them over a battle, all as a step of the tutorial.
class UIPageTutorial_TipsDisp : public UIPageAppBase {
public:
    using Sender = UIPageTutorial_TipsDisp_Sender;

    static void describe(Describe<UIPageTutorial_TipsDisp> d) {
        d.field("_leftArrow", &UIPageTutorial_TipsDisp::_leftArrow)
            .field("_rightArrow", &UIPageTutorial_TipsDisp::_rightArrow)
            .field("_room", &UIPageTutorial_TipsDisp::_room)
            .field("_nextLabel", &UIPageTutorial_TipsDisp::_nextLabel)
            .field("_scrollGrid", &UIPageTutorial_TipsDisp::_scrollGrid);
    }

private:
    bool leadsOn() const override { return true; }
    Routine UIInit() override {
        _mode = NeedSenderObject<Sender>()->TipsModeID;
        const auto shown = cardsOf(_mode);
        Loader().Request(cardTemplate);
        for (auto& card : shown) Loader().Request<Texture>(card.picture);
        co_await Loader().LoadWait();
        const auto cell = Loader().Get(cardTemplate);
        if (!cell) throw std::runtime_error("the cards can't be made");

        const int count = int(shown.size());
        _goList = _scrollGrid->Setup(*cell, count);
        for (int i = 0; i < count; ++i)
            _goList[i]->get<UIObjectTutorial_TipsDispCell>()->Setup(Loader().Get<Texture>(shown[i].picture),
                                                                    shown[i].title, shown[i].text, i + 1, count);
        UpdatePanelDepth();
        _room->setActive(isStep());
        if (!isStep()) _nextLabel->setText(WORD_LIST::ANSWER_CLOSE);  // back to the battle, whichever card is in front
        setButtonActive("btNext", _mode != MODE::TIPS_TUTORIAL_0040); // a new player reads them all
        _center = _scrollGrid->object()->below<UICenterOnChild>();
        _center->centerOn(_goList[0].get(), true);
        _center->centered.subscribe(this, [this] { turned(); });
        turned();
    }
    Routine ShowUI() override { return get<Tweener>()->PlayAndEndWait("state0"); }
    Routine CloseUI() override { return get<Tweener>()->PlayAndEndWait("state99"); }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btLeftArrow") turn(-1);
        if (button.name() == "btRightArrow") turn(1);
        if (button.name() == "btNext") isStep() ? AppTutorialManager::Instance()->CallNextStep(*ContentRoot) : Close();
    }

    bool isStep() const { return _mode == MODE::TIPS_ALL || _mode == MODE::TIPS_TUTORIAL_0040; }
    int current() const {
        return int(std::ranges::find(_goList, _center->centeredObject(), &Handle<Object>::get) - _goList.begin());
    }
    void turn(int by) {
        if (const int next = current() + by; next >= 0 && next < std::ssize(_goList))
            _center->centerOn(_goList[next].get());
    }
    void turned() {
        const bool last = current() + 1 == std::ssize(_goList);
        if (last) setButtonActive("btNext", true);
        _leftArrow->setActive(current() > 0);
        _rightArrow->setActive(!last);
        AppSound::PlaySE(AppSound::SEID::DIALOG_OPEN);
    }

    Handle<Object> _leftArrow, _rightArrow;
    Handle<Object> _room; ///< behind the cards, when they have a screen to themselves
    Handle<UILabel> _nextLabel;
    Handle<UITemplate_ScrollGridBase> _scrollGrid;
    Handle<UICenterOnChild> _center;
    std::vector<Handle<Object>> _goList;
    MODE _mode{};
};
COMPONENT(UIPageTutorial_TipsDisp)
