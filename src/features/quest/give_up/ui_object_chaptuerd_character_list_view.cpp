#include "features/quest/give_up/ui_object_chaptuerd_character_list_view.hpp"
#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/shown_copy.hpp"
#include "ui/widgets/page_dot.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <algorithm>

COMPONENT(UIObject_ChaptuerdCharacterPageView)
COMPONENT(UIObject_ChaptuerdCharacterListView)

using Units = std::span<const Ref<CharacterThumbnailInfo>>;
using ListView = UIObject_ChaptuerdCharacterListView;

void UIObject_ChaptuerdCharacterPageView::describe(Describe<UIObject_ChaptuerdCharacterPageView> d) {
    d.field("_thumbnailList", &UIObject_ChaptuerdCharacterPageView::_thumbnailList);
}

Units UIObject_ChaptuerdCharacterPageView::Take(Units units) {
    const std::size_t count = std::min(units.size(), _thumbnailList.size());
    for (std::size_t i = 0; i < count; ++i) _thumbnailList[i]->CharacterInfo(units[i]);
    return units.subspan(count);
}

void ListView::describe(Describe<ListView> d) {
    d.field("_pageTemplate", &ListView::_pageTemplate)
        .field("_dotTemplate", &ListView::_dotTemplate)
        .field("_emptyLabelObject", &ListView::_emptyLabelObject)
        .field("_centerOnChild", &ListView::_centerOnChild)
        .field("_toLeftButton", &ListView::_toLeftButton)
        .field("_toRightButton", &ListView::_toRightButton);
}

void ListView::CaptureInfo(const StageProgressInfo::CaptureInfo& captures) {
    for (Units left = captures.CapturedCharacterInfoList; !left.empty();) {
        Object& page = shownCopy(*_pageTemplate, *_pageTemplate->parent());
        left = page.get<UIObject_ChaptuerdCharacterPageView>()->Take(left);
        _pageList.push_back(&page);
        dotSpriteList.push_back(shownCopy(*_dotTemplate, *_dotTemplate->parent()).get<UISprite>());
    }
    _emptyLabelObject->setActive(_pageList.empty());
    for (auto& arrow : {_toLeftButton, _toRightButton}) arrow->object()->setActive(!_pageList.empty());
    _toLeftButton->clicked.set(this, [this] { turnBy(-1); });
    _toRightButton->clicked.set(this, [this] { turnBy(1); });
    _centerOnChild->centered.set(this, [this] { showCurrentPage(); });
    showCurrentPage();
}

int ListView::currentPage() const {
    const auto found = std::ranges::find(_pageList, _centerOnChild->centeredObject(), &Handle<Object>::get);
    return found == _pageList.end() ? 0 : int(found - _pageList.begin());
}

void ListView::turnBy(int pages) {
    AppSound::PlaySE(AppSound::SEID::SELECT);
    if (const auto next = std::size_t(currentPage() + pages); next < _pageList.size())
        _centerOnChild->centerOn(_pageList[next].get());
}

void ListView::showCurrentPage() {
    const int current = currentPage(), count = int(_pageList.size());
    for (int i = 0; i < count; ++i) lightDot(*dotSpriteList[i], i == current);
    const auto allow = [](UIButton& arrow, bool is) {
        arrow.setEnabled(is);
        arrow.get<UIWidget>()->setAlpha(is ? 1 : 0.3f);
    };
    allow(*_toLeftButton, current > 0);
    allow(*_toRightButton, current < count - 1);
}
