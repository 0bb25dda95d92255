#include "features/quest/result/movie_object_exp_result.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"

COMPONENT(MovieObject_ExpResult)

using Bundle = MovieObject_ExpResult;

void Bundle::describe(Describe<Bundle> d) {
    d.base<TQMovieObjectBase>()
        .field("_arrayRareLabel", &Bundle::_arrayRareLabel)
        .field("whiteOutTweener", &Bundle::whiteOutTweener);
}

void Bundle::onCreate() {
    _crystalCount.resize(_arrayRareLabel.size());
    event("BagAnimeStart").subscribe(this, [this] {
        clip("_root.movie_ER_BagParts_set").playFrom(_hasCatch ? "item_get" : "item_none");
    });
    event("SetArrivalCrystalColor").subscribe(this, [this] { showBottles(); });
    event("SetCaptureCreatureText").subscribe(this, [this] { showCounts(); });
    event("TouchWaitStart").subscribe(this, [this] { _isTouchWait = true; });
    OnTouchEndAsObservable().subscribe(this, [this] {
        if (std::exchange(_isTouchWait, false)) leave();
    });
    _isInitEnd = true;
}

void Bundle::SetUp(const List<API_common::getUnitResult>& caught) {
    _hasCatch = !caught.empty();
    for (auto& unit : caught)
        if (const int rarity = unit->charaInfo->RARE_RANK / 10 - 1; rarity >= 0 && rarity < std::ssize(_crystalCount))
            ++_crystalCount[rarity];
}

engine::MovieClip& Bundle::bottle(std::size_t rarity) {
    return clip("_root.movie_ER_DialogCrystal.movie_ExpResult_Crystal_" + std::to_string(rarity + 1) + "_Set");
}

void Bundle::showBottles() {
    whiteOutTweener->Play("panel");
    clip("_root.movie_ER_DialogCrystal").playFrom("ArrivalCrystal");
    for (std::size_t i = 0; i < _crystalCount.size(); ++i)
        if (_crystalCount[i] == 0) bottle(i).stopAt("grayout");
}

void Bundle::showCounts() {
    for (std::size_t i = 0; i < _crystalCount.size(); ++i) {
        _arrayRareLabel[i]->setText(formatText(WORD_LIST::UNIT_POINT, _crystalCount[i]));
        _arrayRareLabel[i]->setAlpha(_crystalCount[i] > 0 ? 1 : 0.4f);
    }
    whiteOutTweener->Play("counts");
}

void Bundle::leave() {
    TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
    clip(ROOT_INSTANCE_NAME).playFrom("touch_start");
    for (std::size_t i = 0; i < _crystalCount.size(); ++i)
        if (_crystalCount[i] > 0) bottle(i).stopAt("effect_light");
    whiteOutTweener->Play("touched");
    if (_hasCatch) whiteOutTweener->Play("whiteOut");
}
