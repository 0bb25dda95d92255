#include "ui/picture.hpp"
#include "app/start/app_manager.hpp"
#include "core/word_list.hpp"
#include "resources/loading/tq_resource_manager.hpp"

/// What `showPicture` leaves beside a widget: the load that counts.
class UIPictureLoad : public Component {
public:
    void show(UIWidget& widget, const std::string& resID) {
        _loading.end();
        if (auto sprite = dynamic_cast<UISprite*>(&widget)) {
            sprite->setSprite(nullptr, {});
            if (!resID.empty()) TQResourceManager::SetSpriteAsObservable(resID, sprite).subscribe(&_loading, [] {});
        } else if (auto texture = dynamic_cast<UITexture*>(&widget)) {
            texture->setTexture(nullptr);
            if (!resID.empty()) TQResourceManager::SetTextureAsObservable(resID, texture).subscribe(&_loading, [] {});
        }
    }

private:
    Scope _loading{this};
};

COMPONENT(UIPictureLoad)

void showPicture(UIWidget& widget, const std::string& resID) {
    widget.object()->getOrAdd<UIPictureLoad>()->show(widget, resID);
}

std::string itemIconResID(const std::string& filePath) {
    return AppManager::GetFilePathToResourceID(AppDefine::ITEM_ICON, filePath);
}

std::string masteryResID(int level) { return formatText("RES_ID_COMMONUI_ICO_MASTERY_{0:D2}", level); }
