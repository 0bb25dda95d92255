/*
 * Gathers the images and layouts for a figure's replacement character and hands them to
 * `ReplaceImageRoutine` through the member fields. The `ReplaceImage` overloads either receive a
 * finished texture or name files that `load` fetches first. All go through `begin`, which stops
 * the work under way and resets the shared state, so one replacement runs at a time.
 */
#include "resources/minis/image_changer.hpp"
#include "core/tq_debug.hpp"
#include "engine/draw/assets.hpp"
#include "resources/loading/resource_files.hpp"
#include "resources/minis/sprite_figure.hpp"

COMPONENT(ImageChanger)

/// None when it isn't there, or can't be read.
template <class T> static Task<std::shared_ptr<T>> builtIn(std::string file) {
    const std::string path = ResourceFiles::builtIn().find(file);
    if (path.empty()) co_return nullptr;
    // Waits across frames until the asset is ready, and loads it only then.
    co_await until([&] { return engine::assets::ready(path); });
    co_return ResourceKind::load(path).as<T>();
}

void ImageChanger::begin(SpriteFigure* root, onComplete told) {
    // Ended first, so that the old routine can't write into the fields that are reset below.
    _work.end();
    // A request that is overtaken hears false. This happens a frame later, so its callback can't
    // start another replacement in the middle of this one.
    if (callback)
        run([overtaken = std::move(callback)]() -> Routine {
            co_await nextFrame();
            overtaken(false);
        });
    ssRoot = root, isLoading = _isComplete = false;
    // `load` appends to these lists, so they must start empty; the overloads with a finished
    // texture leave them so.
    replaceAvatarJsonList.clear(), replaceAvatarImageList.clear();
    // Without a callback the outcome is kept in `_isComplete`. With one, `_isComplete` stays false
    // here.
    callback = told ? std::move(told) : [this](bool isSuccess) { _isComplete = isSuccess; };
}

void ImageChanger::ReplaceImage(SpriteFigure* root, std::shared_ptr<engine::Texture> texture, std::string layout,
                                onComplete told) {
    begin(root, std::move(told));
    replaceCharImage = std::move(texture), replaceCharJson = std::move(layout);
    _work.run(ReplaceImageRoutine());
}

// A missing layout is passed on as an empty text.
void ImageChanger::ReplaceImage(SpriteFigure* root, std::shared_ptr<engine::Texture> texture,
                                const std::shared_ptr<TextAsset>& layout, onComplete told) {
    ReplaceImage(root, std::move(texture), layout ? layout->text : "", std::move(told));
}

// Names come without extension: "hero" stands for hero.json and hero.png.
void ImageChanger::ReplaceImage(SpriteFigure* root, std::string charFileName, std::vector<std::string> avatarFileNames,
                                onComplete told) {
    begin(root, std::move(told));
    replaceCharFileName = std::move(charFileName), replaceAvatarFileNameList = std::move(avatarFileNames);
    _work.run(load());
}

void ImageChanger::ReplaceImage(SpriteFigure* root, std::string charFileName, std::string avatarFileName,
                                onComplete told) {
    ReplaceImage(root, std::move(charFileName), std::vector{std::move(avatarFileName)}, std::move(told));
}

void ImageChanger::ErrorCallbackThrow(const std::string& message) {
    TQDebug::LogError(message);
    isLoading = false;
    PushCallback(false);
}

Routine ImageChanger::load() {
    // The error flag is raised at the outset and lowered only after the last image, so each early
    // exit leaves it set.
    isLoading = isLoadError = true, isLoaded = false;
    co_await nextFrame();
    TQDebug::Log(replaceCharFileName, "をロード");
    auto layout = co_await builtIn<TextAsset>(replaceCharFileName + ".json");
    if (!layout) co_return ErrorCallbackThrow("キャラクター配置情報ロードエラー");
    replaceCharJson = layout->text;
    // Texts and images are appended in the order of the names, so the same index in both lists
    // means the same avatar. One missing file ends the whole replacement.
    for (auto& name : replaceAvatarFileNameList) {
        layout = co_await builtIn<TextAsset>(name + ".json");
        if (!layout) co_return ErrorCallbackThrow("アバター配置情報ロードエラー : " + name);
        replaceAvatarJsonList.push_back(layout->text);
    }

    replaceCharImage = co_await builtIn<engine::Texture>(replaceCharFileName + ".png");
    if (!replaceCharImage) co_return ErrorCallbackThrow("キャラクター画像ロードエラー");
    for (auto& name : replaceAvatarFileNameList) {
        auto image = co_await builtIn<engine::Texture>(name + ".png");
        if (!image) co_return ErrorCallbackThrow("アバター画像ロードエラー : " + name);
        replaceAvatarImageList.push_back(std::move(image));
    }
    isLoading = isLoadError = false, isLoaded = true;
    // Awaited within `load`, so both stages belong to the one routine that `_work` runs.
    co_await ReplaceImageRoutine();
}
