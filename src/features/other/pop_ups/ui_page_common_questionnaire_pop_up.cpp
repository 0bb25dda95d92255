#include "core/records/questionnaire.hpp"
#include "core/widgets.hpp"
#include "engine/io/browser.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/texture.hpp"
#include "features/other/doors/pop_ups.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// One question, as a picture: yes, no, or later.
class UIPageCommon_QuestionnairePopUp : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageCommon_QuestionnairePopUp_Sender;
    static void describe(Describe<UIPageCommon_QuestionnairePopUp> d) {
        d.field("_mainImage", &UIPageCommon_QuestionnairePopUp::_mainImage);
    }

protected:
    Routine UIInit() override {
        _sender = NeedSenderObject<Sender>();
        const std::string picture = "RES_ID_" + _sender->imageFilePath;
        Loader().Request<Texture>(picture);
        co_await Loader().LoadWait();
        _mainImage->setTexture(Loader().Get<Texture>(picture));
    }
    void UIButtonClicked(UIButton& button) override {
        constexpr std::string_view answers[] = {"btNo", "btOk", "btPending"};
        for (int select = 0; select < 3; ++select)
            if (button.name() == answers[select]) run(CallExcute(select));
    }

private:
    Routine CallExcute(int select) {
        const auto thanks =
            co_await loadResult<API_questionnaire_execute::result>({{"code", _sender->code}, {"select", select}});
        if (thanks && !thanks->url.empty()) engine::openInBrowser(thanks->url);
        Close();
    }

    Ref<Sender> _sender;
    Handle<UITexture> _mainImage;
};
COMPONENT(UIPageCommon_QuestionnairePopUp)
