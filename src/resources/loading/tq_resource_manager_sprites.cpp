#include "core/tq_debug.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include "resources/loading/tq_resource_manager.hpp"

using Failure = TQResourceManager::AssetLoadException;
using Info = TQParsedInfo_ResIDInfo;
template <class T> using Loaded = std::shared_ptr<T>;

static std::string with(const char* message, const Info& row) {
    return std::string(message) + "\nResID : " + row._resId;
}

// ---- what a row's picture is

/// The atlas that a picture lies in.
Task<Loaded<engine::Atlas>> TQResourceManager::atlasOf(Row row, bool isAsync) {
    Resource loaded;
    try {
        loaded = co_await load("RES_ID_" + row->_packName, isAsync, typeid(void));
    } catch (const std::exception&) {
        throw Failure(with("アトラスのロードに失敗しました", *row), std::current_exception(), Failure::GET_ATLAS);
    }
    auto atlas = loaded.as<engine::Atlas>();
    if (!atlas) throw Failure(with("Atlasの取得に失敗しました", *row), Failure::GET_ATLAS);
    co_return atlas;
}

Task<Loaded<SpritePair>> TQResourceManager::LoadSpritePairCore(Row row, bool isAsync) {
    if (row->_packType != Info::WidgetAtlas)
        throw Failure(with("パックタイプが一致しません", *row), Failure::MISMATCH_PACK_TYPE);
    co_return std::make_shared<SpritePair>(SpritePair{co_await atlasOf(row, isAsync), row->_resourceName});
}

Task<Loaded<Sprite>> TQResourceManager::LoadEngineSpriteObservableCore(Row row, bool isAsync) {
    if (row->_packName.empty()) {
        try {
            auto loaded = co_await LoadResourceObservableCore(row, isAsync, typeid(engine::Texture));
            auto texture = loaded.as<engine::Texture>();
            if (!texture) failNoResource();
            co_return std::make_shared<Sprite>(Sprite{{nullptr, row->_resourceName}, texture});
        } catch (const std::exception&) {
            throw Failure(with("Spriteのロードに失敗しました", *row), std::current_exception(),
                          Failure::GET_NONPACK_ENGINE_SPRITE);
        }
    }
    if (row->_packType != Info::MultipleSpriteAtlas)
        throw Failure(with("パックタイプが一致しません", *row), Failure::MISMATCH_PACK_TYPE);
    auto atlas = co_await atlasOf(row, isAsync);
    if (!atlas->find(row->_resourceName))
        throw Failure(with("アトラスからのSpriteのロードに失敗しました", *row), Failure::GET_ATLAS_ENGINE_SPRITE);
    co_return std::make_shared<Sprite>(Sprite{{atlas, row->_resourceName}});
}

Observable<Loaded<SpritePair>> TQResourceManager::LoadSpritePairAsObservable(std::string resID, bool isAsync) {
    return byRow(resID, &LoadSpritePairCore, isAsync);
}
Observable<Loaded<Sprite>> TQResourceManager::LoadEngineSpriteObservable(std::string resID, bool isAsync) {
    return byRow(resID, &LoadEngineSpriteObservableCore, isAsync);
}

// ---- on widgets

static void shown(engine::UIWidget& widget, bool updateDimension) {
    if (updateDimension) widget.makePixelPerfect();
    widget.setEnabled(true);
}

Task<Loaded<engine::Atlas>> TQResourceManager::SetSpiteCore(Row row, Handle<engine::UISprite> widget,
                                                            bool updateDimension) {
    auto pair = co_await LoadSpritePairCore(row, false);
    pair->SetSprite(*widget);
    shown(*widget, updateDimension);
    co_return pair->Atlas;
}
Task<Loaded<engine::Texture>> TQResourceManager::SetTextureCore(Row row, Handle<engine::UITexture> widget,
                                                                bool updateDimension) {
    auto loaded = co_await LoadResourceObservableCore(row, false, typeid(engine::Texture));
    auto texture = loaded.as<engine::Texture>();
    if (!texture) failNoResource();
    widget->setTexture(texture);
    shown(*widget, updateDimension);
    co_return texture;
}

template <class Widget> static Handle<Widget> given(Widget* widget) {
    if (!widget) throw std::invalid_argument("there is no widget for a picture");
    return widget;
}

Observable<Loaded<engine::Atlas>> TQResourceManager::SetSpriteAsObservable(std::string resID, engine::UISprite* widget,
                                                                           bool updateDimension) {
    return byRow(resID, &SetSpiteCore, given(widget), updateDimension);
}
Observable<Loaded<engine::Texture>> TQResourceManager::SetTextureAsObservable(std::string resID,
                                                                              engine::UITexture* widget,
                                                                              bool updateDimension) {
    return byRow(resID, &SetTextureCore, given(widget), updateDimension);
}

void TQResourceManager::SetSprite(const std::string& resID, Callback<engine::Atlas> callback, engine::UISprite* widget,
                                  bool updateDimension) {
    SetSpriteAsObservable(resID, widget, updateDimension).subscribe(widget, [=](const Loaded<engine::Atlas>& atlas) {
        if (callback) callback(resID, atlas);
    });
}
void TQResourceManager::SetTexture(const std::string& resID, Callback<engine::Texture> callback,
                                   engine::UITexture* widget, bool updateDimension) {
    SetTextureAsObservable(resID, widget, updateDimension)
        .subscribe(widget, [=](const Loaded<engine::Texture>& texture) {
            if (callback) callback(resID, texture);
        });
}

void TQResourceManager::LoadImage(const std::string& resID, std::function<void(const std::string&, Resource)> callback,
                                  engine::UIWidget* widget, bool updateDimension) {
    if (auto sprite = dynamic_cast<engine::UISprite*>(widget))
        return SetSprite(resID, callback, sprite, updateDimension);
    if (auto texture = dynamic_cast<engine::UITexture*>(widget))
        return SetTexture(resID, callback, texture, updateDimension);
    TQDebug::LogError("a picture needs a sprite or a texture widget: " + resID);
    if (callback) callback(resID, {});
}
