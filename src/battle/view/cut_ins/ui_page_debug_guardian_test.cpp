#include "app/start/app_manager.hpp"
#include "battle/view/cut_ins/movie_objects.hpp"
#include "core/widgets.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/popup_list.hpp"
#include "engine/ui/toggle.hpp"
#include "pages/tq_ui_page_common_movie_viewer.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include "ui/debug_page.hpp"
#include "ui/dialogs/dialog.hpp"

/// Guardians whose ids are numbers, by their names.
static constexpr std::pair<std::string_view, const char*> _guardianList[] = {
    {"たまご騎士", "50201001"}, {"パワーファイター", "50201002"}, {"アーチャー", "50201003"},
    {"ウィザード", "50201004"}, {"アマゾネス", "50201005"},       {"プリースト", "50201006"},
    {"サムライ", "50201007"},   {"パラディン", "50201008"},       {"ダークナイト", "50201009"},
    {"ランサー", "50201010"},   {"ヴァイキング", "50201012"},     {"敵専用", "50202001"}};

static std::string idOf(const std::string& guardian) {
    for (auto [name, id] : _guardianList)
        if (name == guardian) return id;
    return guardian;
}

/// Plays a guardian's cut-in, for either side. Those with a movie of their own are listed first, by their ids.
class UIPageDebug_GuardianTest : public DebugPage {
public:
    static void describe(Describe<UIPageDebug_GuardianTest> d) {
        d.field("_popList", &UIPageDebug_GuardianTest::_popList).field("_toggle", &UIPageDebug_GuardianTest::_toggle);
    }

protected:
    Routine setUp() override {
        const std::string plain = "RES_ID_MOVIE_GUARDIANCUTIN", movie = plain + "_I";
        std::vector<std::string> guardians;
        for (auto& row : TQDataParser_ResIDInfo::Instance().ParseList())
            if (row->_resId.starts_with(movie)) guardians.push_back(row->_resId.substr(movie.size()));
        for (auto [name, id] : _guardianList) guardians.emplace_back(name);
        _popList->setItems(guardians);
        _popList->setValue(guardians.front());
        co_await nextFrame();
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btBack") Close();
        if (button.name() == "btPlay") run(play(idOf(_popList->value()), _toggle->value()));
    }

private:
    Routine play(std::string guardian, bool isEnemy) {
        auto sender = std::make_shared<TQUIPageCommon_MovieViewer::Sender>();
        sender->_onMovieViewerInitEnd = [=](TQUIPageCommon_MovieViewer& viewer) {
            auto& movie = *viewer.GetLFWObject<MovieObject_GuardianCutin>();
            movie.SetGuardianID(guardian);
            movie.OnPlayMovieAsObservable().subscribe(&movie, [&movie, isEnemy] {
                movie.clip(TQMovieObjectBase::ROOT_INSTANCE_NAME).playFrom(isEnemy ? "cutin_enemy" : "cutin_player");
            });
        };
        AppManager::SetFrameLate(AppDefine::HIGH);
        co_await dialog(this, "RES_ID_UIPAGECOMMON_GUARDIANCUTIN", sender);
        AppManager::SetFrameLate(AppDefine::NORMAL);
    }

    Handle<UIPopupList> _popList;
    Handle<UIToggle> _toggle;
};
COMPONENT(UIPageDebug_GuardianTest)
