/*
 * Loads pictures, whether they lie in an atlas or stand alone, and puts them on widgets. An id is
 * resolved to its row, the row's pack decides how the picture is loaded, and the result is a
 * SpritePair or a Sprite. Failures on the way become an AssetLoadException that names the
 * picture's id. The functions that set a picture build on these loads: they show the result on the
 * widget first and then pass on the atlas or texture.
 */
#include "core/tq_debug.hpp"
#include "resources/tq_resource_manager.hpp"

using Failure = TQResourceManager::AssetLoadException;
using Info = TQParsedInfo_ResIDInfo;

static std::string with(const char* message, const Info& row) {
    return std::string(message) + "\nResID : " + row._resId;
}

/// The atlas that a picture lies in.
static Task<std::shared_ptr<engine::Atlas>> atlasOf(TQResourceManager::Row row, bool isAsync) {
    Resource loaded;
    std::exception_ptr why;
    try {
        // An atlas is a resource with an id of its own: a pack name "FOO" is loaded as
        // "RES_ID_FOO".
        loaded = *co_await TQResourceManager::LoadResourceObjectAsObservable("RES_ID_" + row->_packName, isAsync);
    } catch (const std::exception&) {
        why = std::current_exception();
    }
    // The new failure names the picture that was asked for, and carries the atlas's own error as
    // its cause.
    if (why) throw Failure(with("アトラスのロードに失敗しました", *row), why, Failure::GET_ATLAS);
    // Something was loaded but is no atlas: the code is the same, but there is no cause to pass
    // on.
    auto atlas = loaded.as<engine::Atlas>();
    if (!atlas) throw Failure(with("Atlasの取得に失敗しました", *row), Failure::GET_ATLAS);
    co_return atlas;
}

Task<std::shared_ptr<SpritePair>> TQResourceManager::spritePair(Row row, bool isAsync) {
    // Checked before the load, so a row of the wrong kind fails without fetching its atlas.
    if (row->_packType != Info::WidgetAtlas)
        throw Failure(with("パックタイプが一致しません", *row), Failure::MISMATCH_PACK_TYPE);
    co_return std::make_shared<SpritePair>(SpritePair{co_await atlasOf(row, isAsync), row->_resourceName});
}

Task<std::shared_ptr<Sprite>> TQResourceManager::sprite(Row row, bool isAsync) {
    // Without a pack the picture is a texture of its own. The Sprite then has a null atlas and
    // carries the texture, whereas one from a pack carries its atlas and name.
    if (row->_packName.empty()) {
        std::exception_ptr why;
        try {
            auto texture = co_await LoadResourceAsObservable<engine::Texture>(row->_resId, isAsync);
            co_return std::make_shared<Sprite>(Sprite{{nullptr, row->_resourceName}, *texture});
        } catch (const std::exception&) {
            why = std::current_exception();
        }
        throw Failure(with("Spriteのロードに失敗しました", *row), why, Failure::GET_NONPACK_ENGINE_SPRITE);
    }
    if (row->_packType != Info::MultipleSpriteAtlas)
        throw Failure(with("パックタイプが一致しません", *row), Failure::MISMATCH_PACK_TYPE);
    auto atlas = co_await atlasOf(row, isAsync);
    // The atlas may load well and still lack this picture, so the name is looked up before a
    // Sprite is handed out.
    if (!atlas->find(row->_resourceName))
        throw Failure(with("アトラスからのSpriteのロードに失敗しました", *row), Failure::GET_ATLAS_ENGINE_SPRITE);
    co_return std::make_shared<Sprite>(Sprite{{atlas, row->_resourceName}});
}

namespace {

template <class T> using Loaded = std::shared_ptr<T>;

/// Shows something on a widget that may have gone meanwhile.
template <class Widget, class Show> void show(Widget* widget, bool updateDimension, Show show) {
    // The picture comes before the size, because makePixelPerfect takes the size from what the
    // widget shows.
    show(*widget);
    if (updateDimension) widget->makePixelPerfect();
    widget->setEnabled(true);
}

void mustBe(const void* widget, const char* name) {
    if (!widget) throw std::invalid_argument(name);
}

} // namespace

Observable<Loaded<SpritePair>> TQResourceManager::LoadSpritePairAsObservable(std::string resID, bool isAsync) {
    return engine::stream<Loaded<SpritePair>>([resID, isAsync](engine::Out<Loaded<SpritePair>> out) {
        // The inner lambda captures nothing and gets all it needs as parameters: a coroutine
        // copies those into its own frame, while captures would stay in the closure, which may be
        // gone when the load resumes.
        return [](std::string resID, bool isAsync, engine::Out<Loaded<SpritePair>> out) -> Routine {
            out(co_await spritePair(co_await rowOf(resID), isAsync));
        }(resID, isAsync, out);
    });
}
Observable<Loaded<Sprite>> TQResourceManager::LoadEngineSpriteObservable(std::string resID, bool isAsync) {
    return engine::stream<Loaded<Sprite>>([resID, isAsync](engine::Out<Loaded<Sprite>> out) {
        return [](std::string resID, bool isAsync, engine::Out<Loaded<Sprite>> out) -> Routine {
            out(co_await sprite(co_await rowOf(resID), isAsync));
        }(resID, isAsync, out);
    });
}

Observable<Loaded<engine::Atlas>> TQResourceManager::SetSpriteAsObservable(std::string resID, engine::UISprite* widget,
                                                                           bool updateDimension) {
    // Runs at the call itself, not when someone subscribes, so a null widget throws
    // std::invalid_argument straight to the caller.
    mustBe(widget, "UISprite");
    // Keeps a Handle instead of the bare pointer, since the load may end long after this call.
    // Showing happens inside the map, so a subscriber gets the atlas when the widget already has
    // its picture.
    return LoadSpritePairAsObservable(resID).map([=, to = Handle(widget)](const Loaded<SpritePair>& pair) {
        show(to.operator->(), updateDimension, [&](engine::UISprite& w) { pair->SetSprite(w); });
        return pair->Atlas;
    });
}
void TQResourceManager::SetSprite(const std::string& resID, Callback<engine::Atlas> callback, engine::UISprite* widget,
                                  bool updateDimension) {
    // The widget owns the subscription. The callback is called from the value handler alone, so it
    // hears of a picture that is shown, not of a failed load.
    SetSpriteAsObservable(resID, widget, updateDimension).subscribe(widget, [=](const Loaded<engine::Atlas>& atlas) {
        if (callback) callback(resID, atlas);
    });
}

Observable<Loaded<engine::Texture>> TQResourceManager::SetTextureAsObservable(std::string resID,
                                                                              engine::UITexture* widget,
                                                                              bool updateDimension) {
    mustBe(widget, "UITexture");
    // Asks for a Texture outright, so a resource of another type ends in a failure before the
    // widget is touched.
    return LoadResourceAsObservable<engine::Texture>(resID).map(
        [=, to = Handle(widget)](const Loaded<engine::Texture>& texture) {
            show(to.operator->(), updateDimension, [&](engine::UITexture& w) { w.setTexture(texture); });
            return texture;
        });
}
void TQResourceManager::SetTexture(const std::string& resID, Callback<engine::Texture> callback,
                                   engine::UITexture* widget, bool updateDimension) {
    SetTextureAsObservable(resID, widget, updateDimension)
        .subscribe(widget, [=](const Loaded<engine::Texture>& texture) {
            if (callback) callback(resID, texture);
        });
}

// The widget's dynamic type chooses the way. A null widget fails both casts, so it ends in the log
// and an immediate callback with an empty resource, not in the exception that SetSprite and
// SetTexture throw for null.
void TQResourceManager::LoadImage(const std::string& resID, std::function<void(const std::string&, Resource)> callback,
                                  engine::UIWidget* widget, bool updateDimension) {
    if (auto sprite = dynamic_cast<engine::UISprite*>(widget))
        return SetSprite(resID, callback, sprite, updateDimension);
    if (auto texture = dynamic_cast<engine::UITexture*>(widget))
        return SetTexture(resID, callback, texture, updateDimension);
    TQDebug::LogError("a picture needs a sprite or a texture widget: " + resID);
    if (callback) callback(resID, {});
}
