#pragma once
#include "battle/flow/competition_data.hpp"
#include "core/widgets.hpp"
#include "features/versus/doors/ui_page_dalvora_matching_wait.hpp"
#include "features/versus/matching/matching_movies.hpp"
#include "net/api/api_parameters.hpp"
#include "ui/dialogs/ui_page_common_movie_viewer.hpp"

class UIObject_WaitOption_NPCTalkView;

/// Between the choice of the hero and the placement of a versus battle. It joins a room that fits, or opens one and
/// waits for a guest, while the navigator talks. The battle's entry gets the room's id, and who owns it.
class UIPageDalvoraMatchingWait : public UIPageCommon_MovieViewer {
public:
    using Sender = UIPageDalvoraMatchingWait_Sender;

    static void describe(Describe<UIPageDalvoraMatchingWait>);

protected:
    Routine UIInit() override;
    Routine ShowUI() override;
    void OnResumeStart() override;
    Routine CloseUI() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    using Found = Task<std::optional<Match>>; ///< none: nobody

    Routine offerCancel();

    Routine search();
    Found findOpponent();
    Found join(int room);
    Found host();
    APIParameters withPool(APIParameters) const;

    Routine cancel();
    Routine StartGame(Match);

    Handle<UIWidget> _fadePanel;
    Handle<Object> _viewObject, _footerObject;
    Handle<UIButton> _cancelButton;
    Handle<UIObject_WaitOption_NPCTalkView> _waitOptionTalkView;

    Ref<Sender> _sender;
    Ref<Competition_Data> _battleData;
    bool _isRefused = false; ///< the event has ended since he chose his hero, or that deck isn't lent to him any more
    engine::Running _search; ///< the player can cancel as long as it runs
};
