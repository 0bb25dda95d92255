#include "core/settings/tq_game_settings.hpp"
#include "engine/io/browser.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/texture.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"

/// Asks the player for a review in the store, or for a word to us.
class UIPageCommon_ReviewPopUp : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_ReviewPopUp> d) {
        d.field("_mainImage", &UIPageCommon_ReviewPopUp::_mainImage);
    }

protected:
    Routine UIInit() override {
        constexpr auto picture = "RES_ID_REVIEW_MAIN_IMAGE";
        Loader().Request<Texture>(picture);
        co_await Loader().LoadWait();
        _mainImage->setTexture(Loader().Get<Texture>(picture));
    }
    void UIButtonClicked(UIButton& button) override {
        const std::string& name = button.name();
        if (name == "btContact") UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::INQUIRY);
        if (name == "btReview") engine::openInBrowser(TQGameSettings::Instance()->androidStoreURL);
        if (name == "btReview" || name == "btClose") Close();
    }

private:
    Handle<UITexture> _mainImage;
};
COMPONENT(UIPageCommon_ReviewPopUp)
