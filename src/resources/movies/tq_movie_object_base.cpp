#include "resources/movies/tq_movie_object_base.hpp"
#include "core/dialog_depth.hpp"
#include "core/tq_debug.hpp"
#include "engine/ui/pointer.hpp"
#include "net/causes.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <algorithm>

void TQMovieObjectBase::describe(Describe<TQMovieObjectBase> d) {
    d.base<engine::UIWidget>()
        .field("_particleList", &TQMovieObjectBase::_particleList)
        .field("_soundList", &TQMovieObjectBase::_soundList);
}

// ---- its start

void TQMovieObjectBase::onStart() { run(start()); }

Routine TQMovieObjectBase::start() {
    _onInitMovie.next(), _onInitMovie.done();
    co_await until([this] { return _isInitEnd && IsTextureReplaceComplete(); });

    const std::string resID = "RES_ID_" + MovieName();
    try {
        // Its pictures are decoded in the background; the movie then finds them ready.
        auto movie = co_await TQResourceManager::LoadResourceAsObservable<engine::Movie>(resID, true);
        co_await TQResourceManager::Instance()->synchronizedReady(resID, [&] { show(movie.value_or(nullptr)); });
    } catch (const std::exception&) {
        TQDebug::LogError("アニメーションデータのロードに失敗しました RES_ID=" + resID + "\n" +
                          withCauses(std::current_exception()));
        show(nullptr);
    }
    for (auto& [target, by] : std::exchange(_replaced, {})) replaceNow(target, by);
    listen();
    isStartedMovie = true;
    _onPlayMovie.next(), _onPlayMovie.done();

    for (;; co_await nextFrame()) {
        if (isTouchStart()) _onTouchStart.next();
        if (isTouchEnd()) _onTouchEnd.next();
    }
}

bool TQMovieObjectBase::isTouchStart() const {
    auto& pointer = engine::Pointer::of(*this);
    return pointer.began() && pointer.depth() < dialogDepth;
}
bool TQMovieObjectBase::isTouchEnd() const {
    auto& pointer = engine::Pointer::of(*this);
    return pointer.lifted() && pointer.depth() < dialogDepth;
}

void TQMovieObjectBase::listen() {
    life(ROOT_INSTANCE_NAME).entered.subscribe(this, [this](Movie root) { updateEnterFrame(root->currentFrame()); });
    event("End").subscribe(this, [this] { _onEndEvent.next(); });
    auto only = [this](const std::string& name, auto handler) {
        event(name).silence();
        event(name).subscribe(this, std::move(handler));
    };
    for (auto& particle : _particleList) {
        if (!particle) continue;
        particle->setActive(false);
        particle->setPosition({PARTICLE_POS_X, PARTICLE_POS_Y, 0});
        for (bool shown : {true, false})
            only(particle->name + (shown ? "_START" : "_END"), [particle, shown] {
                if (particle) particle->setActive(shown);
            });
    }
    for (auto& name : _soundList) {
        if (!raises(name)) continue; // else a missing movie would sound them all at once
        only(name, [id = "RES_ID_" + name] { TQAudioManager::Play(id); });
        if (raises(name + "_END")) // otherwise it sounds to its own end
            only(name + "_END", [id = "RES_ID_" + name] { TQAudioManager::Stop(id); });
    }
}

std::shared_ptr<engine::Texture> TQMovieObjectBase::loadTexture(const std::string& name) {
    const std::string resID = TQResourceManager::GetResIDAtResName(name);
    auto texture = TQResourceManager::HasResourceID(resID)
                       ? TQResourceManager::synchronizedLoad<engine::Texture>(resID)
                       : engine::MoviePlayer::loadTexture(name); // it ships as a file
    if (!texture) TQDebug::LogError("画像リソースのロードに失敗しました RES_ID=" + resID);
    return texture;
}

void TQMovieObjectBase::updateEnterFrame(int currentFrame) {
    for (auto& sound : _playFrameSoundList) {
        if (sound._playFrame != currentFrame) continue;
        if (sound._state == MovieSoundData::STATE::PLAY)
            TQAudioManager::Play(sound._soundResId);
        else
            TQAudioManager::Stop(sound._soundResId);
    }
}

void TQMovieObjectBase::setParticle(const Object& copied, Vec3 position, Object& parent) {
    copied.copy(parent)->setPosition(position);
}

// ---- other pictures

void TQMovieObjectBase::switchTexture(const std::string& target, const std::string& resourceID) {
    ++_textureReplaceRequestCount;
    TQResourceManager::LoadResourceObjectAsObservable(resourceID)
        .subscribe(
            this,
            [this, target, resourceID](const Resource& loaded) {
                switchTextureWithObj(target, resourceID, loaded);
                --_textureReplaceRequestCount;
            },
            [this, target, resourceID](const engine::Error&) {
                switchTextureWithObj(target, resourceID, {});
                --_textureReplaceRequestCount;
            });
}

static bool isPicture(const Resource& loaded) {
    return loaded.type() == typeid(engine::Texture) || loaded.type() == typeid(SpritePair) ||
           loaded.type() == typeid(Sprite);
}

void TQMovieObjectBase::switchTextureWithObj(const std::string& target, const std::string& resId, Resource newObj) {
    if (!newObj)
        TQDebug::LogError("指定された置換先オブジェクトが存在しません 置換先画像のRES_ID=" + resId);
    else if (!isPicture(newObj))
        TQDebug::LogError("ロードされた置換元オブジェクトが、置換可能な形式ではありません 置換元Name=" + target +
                          ", クラス名=" + newObj.type().name() + "  (ResID=" + resId + ")");
    else
        switchTexture(target, std::move(newObj));
}

void TQMovieObjectBase::switchTexture(const std::string& target, Resource imageObj) {
    if (!imageObj) return;
    if (!isPicture(imageObj)) return TQDebug::LogError("指定したオブジェクトは対応していません。", target);
    if (isStartedMovie)
        replaceNow(target, imageObj);
    else
        _replaced.emplace_back(target, std::move(imageObj));
}

void TQMovieObjectBase::replaceNow(const std::string& target, const Resource& by) {
    auto texture = by.as<engine::Texture>();
    std::shared_ptr<SpritePair> sprite = by.as<SpritePair>();
    if (auto either = by.as<Sprite>()) texture = either->Texture, sprite = either;
    if (!texture && !sprite->Atlas) return;

    if (texture ? replace(target, texture) : replace(target, sprite->Atlas, sprite->SpriteName)) return;
    const auto names = pictures();
    if (std::ranges::find(names, target) != names.end())
        return TQDebug::LogError("spriteDataが取得できませんでした atlasName=" + sprite->Atlas->name() +
                                 ", spriteName=" + sprite->SpriteName);
    std::string known;
    for (auto& name : names) known += name + "\n";
    TQDebug::LogError(" textureCacheに指定された名前の画像がキャッシュされていない為、画像置換できません srcName=" +
                      target + "\nキャッシュファイル一覧:\n" + known);
}
