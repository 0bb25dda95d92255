#pragma once
#include "features/maker/maker_page.hpp"

/// Spreads the word about a stage, by LINE, Twitter or the world's board: as a challenge when it is the player's own.
class UIPageStageMaker_SendChallengeDialog : public UIPageStageMaker_DialogBase {
public:
    struct Sender : SenderBase {
        int StageId = 0;
        std::string StageName;
        bool IsMine = false;
    };

    static void describe(Describe<UIPageStageMaker_SendChallengeDialog>);
    /// Above the current page and the navigation. False when that can't be now.
    static bool openDialog(TQUIContentManager&, int stageId, std::string title, bool isMine);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    std::string invitation() const;
    void writeOnWorldBoard();

    Handle<UILabel> _mainMessage, _stageIdLabel;
    Handle<Object> _shareRoot, _shareRootPC;
    Ref<Sender> _sender;
};
