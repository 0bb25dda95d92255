#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "views/stages/stage_progress_info.hpp"
#include <span>

class UICommonObject_CharacterThumbnail;

/// One page of captured units.
class UIObject_ChaptuerdCharacterPageView : public AppCustomBehaviour {
public:
    static void describe(Describe<UIObject_ChaptuerdCharacterPageView>);

    /// Shows the first of these, as many as it has room for, and gives back the rest.
    std::span<const Ref<CharacterThumbnailInfo>> Take(std::span<const Ref<CharacterThumbnailInfo>> units);

private:
    std::vector<Handle<UICommonObject_CharacterThumbnail>> _thumbnailList;
};

/// The captured units, on pages that are turned by a swipe or by the arrows. A dot below stands for each.
class UIObject_ChaptuerdCharacterListView : public AppCustomBehaviour {
public:
    static void describe(Describe<UIObject_ChaptuerdCharacterListView>);

    /// Once, before it is shown.
    void CaptureInfo(const StageProgressInfo::CaptureInfo&);

private:
    int currentPage() const;
    void turnBy(int pages);
    void showCurrentPage();

    Handle<Object> _pageTemplate, _dotTemplate, _emptyLabelObject;
    Handle<engine::UICenterOnChild> _centerOnChild;
    Handle<UIButton> _toLeftButton, _toRightButton;

    std::vector<Handle<Object>> _pageList;
    std::vector<Handle<UISprite>> dotSpriteList;
};
