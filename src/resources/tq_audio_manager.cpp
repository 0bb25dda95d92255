/*
 * Keeps the id of the current music and a table of volume factors on the manager's instance. Play
 * and Stop bring ids into the same form before they store or compare them.
 */
#include "resources/tq_audio_manager.hpp"
#include "resources/tq_resource_manager.hpp"

COMPONENT(TQAudioManager)

void TQAudioManager::Play(const std::string& resID, bool, float) {
    // Cuts the first seven characters off, and what is left must still begin with "RES_ID_BGM_" to
    // count as music. Other sounds leave the current music as it is.
    const std::string id = TQResourceManager::GetResIDAtResName(resID).substr(7);
    if (auto manager = Instance(); manager && id.starts_with("RES_ID_BGM_")) manager->_bgm = id;
}
void TQAudioManager::Stop(const std::string& resID, bool, float) {
    const std::string id = TQResourceManager::GetResIDAtResName(resID).substr(7);
    // Stopping a piece that has been replaced meanwhile doesn't clear its successor.
    if (auto manager = Instance(); manager && manager->_bgm == id) manager->_bgm.clear();
}
void TQAudioManager::StopAllAtType(AUDIO_TYPE type, bool, float) {
    if (auto manager = Instance(); manager && type == AUDIO_TYPE::BGM) manager->_bgm.clear();
}
void TQAudioManager::StopAll(bool, float) { StopAllAtType(AUDIO_TYPE::BGM); }
std::string TQAudioManager::GetCurrentBGMResID() {
    auto manager = Instance();
    return manager ? manager->_bgm : std::string();
}

void TQAudioManager::set(AUDIO_TYPE type, VOLUME which, float volume) {
    // The enumerators are the indices: BGM and GAME give [0][1]. A new one in either enum needs a
    // larger table.
    if (auto manager = Instance()) manager->_typeVolumeTable[int(type)][int(which)] = volume;
}
void TQAudioManager::SetMasterVolumeAtType(AUDIO_TYPE type, float volume) {
    set(type, VOLUME::MASTER, std::clamp(volume, 0.f, 1.f));
}
void TQAudioManager::SetVolumeAtType(AUDIO_TYPE type, float volume) {
    set(type, VOLUME::GAME, std::clamp(volume, 0.f, 1.f));
}
void TQAudioManager::SetVolumeAtTypeOptionSetting(AUDIO_TYPE type, float volume) { set(type, VOLUME::OPTION, volume); }
