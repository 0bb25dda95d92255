/*
 * Shows the two symbols that its Sender brings, then plays sound and motion and closes; the
 * pictures are set in UIInit, before ShowUI starts play.
 */
#include "features/versus/result/ui_page_result_pvp_rank_effect.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/picture.hpp"

COMPONENT(UIPageResult_PvP_RankEffect)

using Page = UIPageResult_PvP_RankEffect;

void Page::describe(Describe<Page> d) {
    d.field("_beforeRankSprite", &Page::_beforeRankSprite)
        .field("_afterRankSprite", &Page::_afterRankSprite)
        .field("_sound", &Page::_sound);
}

Routine Page::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    showPicture(*_beforeRankSprite, sender->_beforeRankResID);
    showPicture(*_afterRankSprite, sender->_afterRankResID);
    co_return;
}

Routine Page::ShowUI() {
    // Not awaited, so ShowUI returns while the motion still runs; play itself closes the page.
    run(play());
    co_return;
}

Routine Page::play() {
    if (!_sound.empty()) TQAudioManager::Play(_sound);
    co_await get<Tweener>()->PlayAndEndWait("Play");
    Close();
}
