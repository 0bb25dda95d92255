#include "features/other/doors/ui_page_other_library_full_image.hpp"
#include "app/start/app_manager.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/slider.hpp"
#include "engine/ui/texture.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"

/// A unit's portrait, as large as the slider says, to look at and to share.
class UIPageOther_LibraryFullImage : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageOther_LibraryFullImage_Sender;

    static void describe(Describe<UIPageOther_LibraryFullImage> d) {
        using Page = UIPageOther_LibraryFullImage;
        d.field("_mainTexture", &Page::_mainTexture).field("_zoom", &Page::_zoom);
    }

protected:
    Routine UIInit() override {
        const auto picture =
            AppManager::GetFilePathToResourceID(AppDefine::UNIT_FULL, NeedSenderObject<Sender>()->FILE_PATH);
        Loader().Request<Texture>(picture);
        co_await Loader().LoadWait();
        _mainTexture->setTexture(Loader().Get<Texture>(picture));
        _zoom->changed.subscribe(this, [this] { UpdateSlider(); });
        UpdateSlider();
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btClose") Close();
        if (button.name() == "btnShare")
            UIPageCommon_ShareDialog::openDialog(*ContentRoot, button.object(),
                                                 NeedSenderObject<Sender>()->ShareMessage);
    }

private:
    /// It fills a square of 512 to 1536, and keeps its proportions.
    void UpdateSlider() {
        if (!_mainTexture->texture()) return;
        const Vec2 own = _mainTexture->texture()->size();
        _mainTexture->setSize(own * ((_zoom->value() + 0.5f) * 1024 / std::max(own.x, own.y)));
    }

    Handle<UITexture> _mainTexture;
    Handle<UISlider> _zoom;
};
COMPONENT(UIPageOther_LibraryFullImage)
