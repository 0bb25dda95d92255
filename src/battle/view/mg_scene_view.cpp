#include "battle/view/mg_scene_view.hpp"
#include "battle/view/mg_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"

MGSceneView::MGSceneView(MGManager& manager, IBattlePage* page, IBattleCutIns* cutIns)
    : _manager(manager), _page(page ? *page : _nothing), _cutIns(cutIns ? *cutIns : _nothing) {}

void MGSceneView::PlaySound(std::string_view resID) { TQAudioManager::Play(std::string(resID)); }

void MGSceneView::HideLoadingCover() {
    if (auto music = MGManager::SelectPlayBGM(_manager.Battle()); !music.empty()) TQAudioManager::Play(music);
    _page.HideLoadingCover();
}
