/*
 * Hands a picture file to the album and deletes the file once that has worked. `saveAlbum` keeps
 * the path and the callback in fields for `finishSaveAlbum`, which also gets the text of an
 * exception as the error.
 */
#include "resources/minis/ios_album_save.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/album.hpp"
#include "engine/io/files.hpp"

COMPONENT(iOSAlbumSave)

void iOSAlbumSave::saveAlbum(const std::string& path, albumSaveCallback callback) {
    if (!callback) return TQDebug::LogError("callback not found");
    if (path.empty()) return callback(false, "IncorrectPath");
    imagePath = path, saveCallback = std::move(callback);
    std::string error;
    try {
        engine::addToAlbum(path);
    } catch (const std::exception& e) {
        error = e.what();
    }
    finishSaveAlbum(error);
}

void iOSAlbumSave::finishSaveAlbum(const std::string& error) {
    // Taken out first, so that the callback may start another save.
    auto told = std::exchange(saveCallback, nullptr);
    if (!told) return;
    try {
        if (error.empty()) engine::files::remove(imagePath);
    } catch (const engine::FileError& e) { // the album has it all the same
        TQDebug::LogError(e.what());
    }
    told(error.empty(), error);
}
