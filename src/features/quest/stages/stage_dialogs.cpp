#include "features/quest/stages/stage_dialogs.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "views/stages/select_stage_info.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

class UIPageStageChallenge : public UIAnimatorPageAppBase {
public:
    struct Sender : SenderBase {
        Ref<::SelectStageInfo> SelectStageInfo;
    };

    static void describe(Describe<UIPageStageChallenge> d) {
        d.field("_scrollRoot", &UIPageStageChallenge::_scrollRoot);
    }

private:
    Routine UIInit() override {
        _scrollRoot->Show(NeedSenderObject<Sender>()->SelectStageInfo->RewardInfoList);
        co_await _scrollRoot->Shown();
    }
    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "CloseButton") Close();
    }

    Handle<UIListView> _scrollRoot;
};
COMPONENT(UIPageStageChallenge)

class UIPageStageCostCheck : public UIAnimatorPageAppBase {
public:
    struct Sender : SenderBase {
        Ref<::SelectStageInfo> SelectStageInfo;
        bool IsAgreed = false;
    };

    static void describe(Describe<UIPageStageCostCheck> d) {
        using Page = UIPageStageCostCheck;
        d.field("_costLabel", &Page::_costLabel)
            .field("_costCountLabel", &Page::_costCountLabel)
            .field("_ownerCostCountLabel", &Page::_ownerCostCountLabel)
            .field("_costSprite", &Page::_costSprite)
            .field("_ownerCostSprite", &Page::_ownerCostSprite);
    }

private:
    Routine UIInit() override {
        const auto& stage = *NeedSenderObject<Sender>()->SelectStageInfo;
        _costLabel->setText(formatText(WORD_LIST::QUEST_UI_ITEM_CONSUMPTION, stage.CostName));
        _costCountLabel->setText("×" + std::to_string(stage.Cost));
        _ownerCostCountLabel->setText("×" + std::to_string(stage.OwnerCost));
        for (auto& icon : {_costSprite, _ownerCostSprite}) showPicture(*icon, stage.CostResID);
        co_return;
    }
    void UIButtonClicked(UIButton& button) override {
        NeedSenderObject<Sender>()->IsAgreed = button.name() == "OKButton";
        Close();
    }

    Handle<UILabel> _costLabel, _costCountLabel, _ownerCostCountLabel;
    Handle<UISprite> _costSprite, _ownerCostSprite;
};
COMPONENT(UIPageStageCostCheck)

void openStageChallenge(TQUIContentManager& pages, Ref<SelectStageInfo> stage) {
    auto sender = std::make_shared<UIPageStageChallenge::Sender>();
    sender->SelectStageInfo = std::move(stage);
    pages.PageOpenOverFrame("RES_ID_UIPAGESTAGECHALLENGE", {.sender = sender});
}

void openCaptureTarget(TQUIContentManager& pages, const SelectStageInfo& stage) {
    TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
    UIPageCommon_ServantDetail::openServantDetail_charaInfo(pages, stage.CaptureTarget, {.isSkinListEnable = true});
}

void openStageBoard(TQUIContentManager& pages, const SelectStageInfo& stage) {
    openBoard(pages, {MessageTargetCodeDiv::Quest, stage.StageID, stage.Title});
}

Task<bool> askToSpend(Handle<TQUIContentBase> page, Ref<SelectStageInfo> stage) {
    auto sender = std::make_shared<UIPageStageCostCheck::Sender>();
    sender->SelectStageInfo = std::move(stage);
    co_await dialog(page, "RES_ID_UIPAGESTAGECOSTCHECK", sender);
    co_return sender->IsAgreed;
}
