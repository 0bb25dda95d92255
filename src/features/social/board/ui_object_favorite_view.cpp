#include "features/social/board/ui_object_favorite_view.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/label.hpp"
#include "features/social/board/message_info.hpp"

COMPONENT(UIObject_FavoriteView)

void UIObject_FavoriteView::describe(Describe<UIObject_FavoriteView> d) {
    using T = UIObject_FavoriteView;
    d.field("_unFavoritedView", &T::_unFavoritedView)
        .field("_favoritedView", &T::_favoritedView)
        .field("_favoriteNumLabel", &T::_favoriteNumLabel)
        .field("_favoritedNumLabel", &T::_favoritedNumLabel)
        .field("_blossom", &T::_blossom);
}

void UIObject_FavoriteView::Follow(MessageInfo& message) {
    _following.end();
    message.FovoriteNum.subscribe(&_following, [this](int count) {
        for (auto& label : {_favoriteNumLabel, _favoritedNumLabel}) label->setText(std::to_string(count));
    });
    message.IsFavorited.subscribe(&_following, [this](bool favorited) {
        _favoritedView->setActive(favorited);
        _unFavoritedView->setActive(!favorited);
    });
    message.IsFavorited.skip(1).subscribe(&_following, [this] { // it is stamped on
        _blossom->setScale({1.4f, 1.4f, 1});
        Tween::begin(_blossom.get(), "scale", 0.2f, Vec3{1, 1, 1}, engine::Ease::OutCubic);
    });
}
