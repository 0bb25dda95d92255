#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "core/tq_debug.hpp"
#include "core/util/tq_utility.hpp"
#include "core/word_list.hpp"
#include "engine/draw/image.hpp"
#include "engine/draw/screen.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/album.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/texture.hpp"
#include "pages/helpers/ui_touch_effect_root.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/sharing.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/mask/ui_mask_loading_indicator.hpp"

COMPONENT(UIPageCommon_ShareDialog)

using ShareDialog = UIPageCommon_ShareDialog;

namespace {

/// Keeps the caller's button, the sparks of his touch and the loading sign out of sight, for as long as it lives.
class Posing {
public:
    explicit Posing(Handle<Object> button) : _button(button) { show(false); }
    Posing(const Posing&) = delete;
    ~Posing() { show(true); }

private:
    void show(bool shown) {
        UITouchEffectRoot::SetTouchEffectRootActive(shown);
        UIMaskLoadingIndicator::IsMarkHidden = !shown;
        if (_button) _button->setActive(shown);
    }
    Handle<Object> _button;
};

/// The boards that a wide window shows beside the page don't belong to the picture.
std::shared_ptr<Texture> withoutBoards(const Texture& window) {
    const engine::Screen screen(window.width(), window.height());
    engine::Image page(int(screen.page.x * screen.unit()), window.height());
    page.paste((page.width - window.width()) / 2, 0, window.read());
    return std::make_shared<Texture>(std::move(page));
}

std::string FILE_PATH() {
    return engine::picturesFolder() + "/Screenshots/screenshot_" + engine::localDate().text("yyyyMMdd-HHmmss") + ".png";
}

} // namespace

void ShareDialog::describe(Describe<ShareDialog> d) { d.field("_previewTexture", &ShareDialog::_previewTexture); }

bool ShareDialog::openDialog(TQUIContentManager& pages, Handle<Object> button, std::string message,
                             std::function<void()> initEndCallBack) {
    auto sender = std::make_shared<Sender>();
    sender->_btnObject = button;
    sender->_message = std::move(message);
    sender->_initEndCallBack = std::move(initEndCallBack);
    return pages.PageOpenOverFrame("RES_ID_UIPAGECOMMON_SHAREDIALOG", {.sender = sender});
}

Routine ShareDialog::UIInit() {
    sender = NeedSenderObject<Sender>();
    const Posing posing(sender->_btnObject);
    co_await nextFrame();
    _screenshotTexture = withoutBoards(*(co_await TQUtility::CaptureScreenshot()).value());

    // One of any height fits into the frame.
    const Vec2 room = _previewTexture->size();
    const float width = float(_screenshotTexture->width()), height = float(_screenshotTexture->height());
    const float scale = std::min(room.x / width, room.y / height);
    _previewTexture->setTexture(_screenshotTexture);
    _previewTexture->setSize({width * scale, height * scale});
}

void ShareDialog::UIInitEnd() {
    if (sender->_initEndCallBack) sender->_initEndCallBack();
    UIAnimatorPageAppBase::UIInitEnd();
}

void ShareDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "btShare") run(ShareImage());
    if (button.name() == "btSave") run(SaveImage());
    if (button.name() == "btBack") Close();
}

bool ShareDialog::write(const std::string& path) try {
    engine::files::makeFolder(engine::files::folderOf(path));
    engine::files::write(path, _screenshotTexture->read().png());
    return true;
} catch (const engine::FileError& e) {
    TQDebug::LogError(e.what());
    return false;
}

Routine ShareDialog::SaveImage() {
    const std::string path = FILE_PATH();
    if (engine::files::exists(path))
        return notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SHARE_SAVE_OVERLAP_ERROR);
    if (!write(path)) return notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SHARE_SAVE_FAILURE);
    engine::tellAlbum(path);
    return notice(this, WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::SHARE_SAVE_COMPLETE);
}

Routine ShareDialog::ShareImage() {
    const std::string path = engine::folders().cache + "/screenshot.png";
    if (!write(path)) return notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SHARE_FAILURE);
    return shareWithFriends(this, {.text = sender->_message, .image = path});
}
