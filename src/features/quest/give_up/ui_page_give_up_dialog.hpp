#pragma once
#include "ui/ui_animator_page_app_base.hpp"
#include "views/stages/stage_progress_info.hpp"

class UIObject_ChaptuerdCharacterListView;

/// Does the player turn back between two battles of a stage? It shows whom he would take home, and leads to the result.
class UIPageGiveUpDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEGIVEUPDIALOG";

    struct Sender : SenderBase {
        StageProgressInfo::CaptureInfo CaptureInfo;
    };

    static void describe(Describe<UIPageGiveUpDialog>);

    /// False when that can't be now.
    static bool openDialog(TQUIContentManager&, StageProgressInfo::CaptureInfo);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Handle<UIObject_ChaptuerdCharacterListView> _captureListView;
};

/// Leads to the result of the stage that he is in, as of one that was given up.
void giveUpStage();
