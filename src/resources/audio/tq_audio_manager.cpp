#include "resources/audio/tq_audio_manager.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <algorithm>

COMPONENT(TQAudioManager)

// ---- playing

void TQAudioManager::Play(const std::string& resID, bool useFade, float fadeTime) {
    auto manager = Instance();
    const std::string id = upperCase(resID);
    if (!manager || !manager->accepts(id)) return;
    auto play = [=, asked = manager->_asked](TQAudioPlayer* player) {
        manager->begin(player, asked, useFade, fadeTime);
    };
    if (auto* player = manager->stoppedPlayer(id)) return play(player);
    TQResourceManager::GetObject(manager.get(), id, [=](auto&, const std::shared_ptr<engine::Template>& sound) {
        if (auto* player = sound ? manager->makePlayer(id, *sound) : nullptr) play(player);
    });
}

void TQAudioManager::Play(const std::string& resID, std::shared_ptr<const engine::AudioClip> clip, AUDIO_TYPE type,
                          float defaultVolume, bool useFade, float fadeTime) {
    auto manager = Instance();
    const std::string id = upperCase(resID);
    if (!manager || !manager->accepts(id)) return;
    auto* player = manager->stoppedPlayer(id);
    if (!player) {
        player = TQAudioPlayer::Create(id, std::move(clip), type, defaultVolume, *manager->object());
        Registration(id, player);
    }
    manager->begin(player, manager->_asked, useFade, fadeTime);
}

/// Music may come late, from a package. By then the player may be elsewhere, with other music or none.
void TQAudioManager::begin(TQAudioPlayer* player, int asked, bool useFade, float fadeTime) {
    if (player->Type() == AUDIO_TYPE::BGM) {
        if (asked < _musicSince) return player->Stop();
        _musicSince = asked;
    }
    run(PlayRoutine(player, useFade, fadeTime));
}

/// Not for what was asked for a moment ago, nor for the music that is on.
bool TQAudioManager::accepts(const std::string& resID) {
    requested.next(resID);
    ++_asked;
    const double now = frames().time;
    auto [last, first] = _audioPlayRequestTimeTable.try_emplace(resID, now);
    if (!first && now - last->second < AUDIO_PLAY_WAIT_TIME) return false;
    last->second = now;
    if (!isOn(resID)) return true;
    _musicSince = _asked;
    return false;
}

/// Is it the music that is on? What fades out may begin again.
bool TQAudioManager::isOn(const std::string& resID) const {
    return _currentBGMPlayer && _currentBGMPlayer->ResID() == resID &&
           _currentBGMPlayer->States() != AUDIO_STATAS::FADEOUT && _currentBGMPlayer->States() != AUDIO_STATAS::STOP;
}

/// One that can play again. It counts as new, so that nobody removes it before it does.
TQAudioPlayer* TQAudioManager::stoppedPlayer(const std::string& resID) {
    for (auto& player : players(resID))
        if (player && player->States() == AUDIO_STATAS::STOP) {
            player->States(AUDIO_STATAS::INIT);
            return player.get();
        }
    return nullptr;
}

TQAudioPlayer* TQAudioManager::makePlayer(const std::string& resID, const engine::Template& sound) {
    Object* made = CreateWork(sound, *object());
    auto* player = made->get<TQAudioPlayer>();
    if (player) {
        Registration(resID, player);
    } else {
        TQDebug::LogError("a sound's template has no player", resID);
        made->destroy();
    }
    return player;
}

Routine TQAudioManager::PlayRoutine(Handle<TQAudioPlayer> player, bool useFade, float fadeTime) {
    UpdateDucking();
    ReleaseCache();
    if (player->Type() != AUDIO_TYPE::BGM) {
        useFade ? player->FadeIn(fadeTime) : player->Play();
        co_return;
    }
    if (_currentBGMPlayer == player) _currentBGMPlayer = {}; // it has ended, and plays again
    if (isOn(player->ResID())) co_return player->Stop();     // asked for twice while it was loaded
    auto old = std::exchange(_currentBGMPlayer, player);
    if (old && useFade) {
        if (old->States() != AUDIO_STATAS::FADEOUT) old->FadeOut(fadeTime);
        co_await seconds(fadeTime * 0.8f);
    } else if (old) {
        old->Stop();
    }
    if (!player) co_return;
    _currentBGMPlayer == player ? player->Play() : player->Stop(); // other music may have been asked for meanwhile
}

// ---- stopping

void TQAudioManager::Stop(const std::string& resID, bool useFade, float fadeTime) {
    if (auto manager = Instance())
        for (auto& player : manager->players(upperCase(resID)))
            manager->run(manager->StopRoutine(player, useFade, fadeTime));
}

void TQAudioManager::StopAllAtType(AUDIO_TYPE type, bool useFade, float fadeTime) {
    auto manager = Instance();
    if (!manager) return;
    if (type == AUDIO_TYPE::BGM) manager->_musicSince = ++manager->_asked;
    std::vector<std::string> ids;
    for (auto& [id, all] : manager->_audioPlayerTable)
        if (!all.empty() && all.front()._audioPlayer->Type() == type) ids.push_back(id);
    for (auto& id : ids) Stop(id, useFade, fadeTime);
}

void TQAudioManager::StopAll(bool useFade, float fadeTime) {
    for (auto type : {AUDIO_TYPE::BGM, AUDIO_TYPE::SE, AUDIO_TYPE::VOICE}) StopAllAtType(type, useFade, fadeTime);
}

Routine TQAudioManager::StopRoutine(Handle<TQAudioPlayer> player, bool useFade, float fadeTime) {
    UpdateDucking();
    ReleaseCache();
    if (!player || player->States() == AUDIO_STATAS::STOP) co_return;
    if (useFade) {
        player->FadeOut(fadeTime);
        co_await until([player] { return !player || player->States() != AUDIO_STATAS::FADEOUT; });
        if (player && player->States() != AUDIO_STATAS::STOP) co_return; // it plays again already
    } else {
        player->Stop();
    }
    if (_currentBGMPlayer == player) _currentBGMPlayer = {};
}

// ---- what is on

Handle<TQAudioPlayer> TQAudioManager::GetCurrentBGMPlayer() {
    auto manager = Instance();
    return manager ? manager->_currentBGMPlayer : Handle<TQAudioPlayer>();
}
std::string TQAudioManager::GetCurrentBGMResID() {
    auto player = GetCurrentBGMPlayer();
    return player ? player->ResID() : std::string();
}

std::vector<Handle<TQAudioPlayer>> TQAudioManager::players(const std::string& resID) const {
    std::vector<Handle<TQAudioPlayer>> all;
    if (auto found = _audioPlayerTable.find(resID); found != _audioPlayerTable.end())
        for (auto& data : found->second) all.push_back(data._audioPlayer);
    return all;
}

TQAudioManager::AudioData* TQAudioManager::Registration(const std::string& resID, TQAudioPlayer* player) {
    auto manager = Instance();
    if (!manager) return nullptr;
    auto& all = manager->_audioPlayerTable[upperCase(resID)];
    auto known = std::ranges::find(all, player, [](auto& data) { return data._audioPlayer.get(); });
    return known != all.end() ? &*known : &all.emplace_back(AudioData{player});
}

void TQAudioManager::ReleaseRegistration(const std::string& resID, const TQAudioPlayer* player) {
    auto manager = Instance();
    if (!manager) return;
    auto found = manager->_audioPlayerTable.find(upperCase(resID));
    if (found == manager->_audioPlayerTable.end()) return;
    found->second.remove_if([player](auto& data) { return data._audioPlayer.get() == player; });
    if (found->second.empty()) manager->_audioPlayerTable.erase(found);
}

void TQAudioManager::ReleaseCache() {
    auto manager = Instance();
    if (!manager) return;
    std::vector<std::pair<std::string, Handle<TQAudioPlayer>>> stopped;
    for (auto& [id, all] : manager->_audioPlayerTable)
        for (auto& data : all)
            if (data._audioPlayer->States() == AUDIO_STATAS::STOP) stopped.emplace_back(id, data._audioPlayer);
    for (auto& [id, player] : stopped) {
        ReleaseRegistration(id, player.get());
        if (player) player->object()->destroy();
    }
}

// ---- volumes

void TQAudioManager::set(AUDIO_TYPE type, VOLUME which, float volume) {
    auto manager = Instance();
    if (!manager) return;
    manager->_typeVolumeTable[int(type)][int(which)] = volume;
    manager->UpdateDucking();
    ReleaseCache();
}
void TQAudioManager::SetMasterVolumeAtType(AUDIO_TYPE type, float volume) {
    set(type, VOLUME::MASTER, std::clamp(volume, 0.f, 1.f));
}
void TQAudioManager::SetVolumeAtType(AUDIO_TYPE type, float volume) {
    set(type, VOLUME::GAME, std::clamp(volume, 0.f, 1.f));
}
void TQAudioManager::SetVolumeAtTypeOptionSetting(AUDIO_TYPE type, float volume) { set(type, VOLUME::OPTION, volume); }

void TQAudioManager::duck(AUDIO_TYPE type, bool on) {
    if (auto manager = Instance()) manager->_audioDuckingTable[int(type)] = on;
}

void TQAudioManager::UpdateDucking() {
    for (auto& [id, all] : _audioPlayerTable)
        for (auto& data : all) {
            const int type = int(data._audioPlayer->Type());
            const float target = _audioDuckingTable[type] ? DuckingVolumeFactor : 1;
            data._duckingFactor += (target - data._duckingFactor) * 0.2f;
            const auto& [master, game, option] = _typeVolumeTable[type];
            data._audioPlayer->MixedVolumeFactor(data._duckingFactor * master * game * option);
            data._audioPlayer->UpdateVolume();
        }
}
