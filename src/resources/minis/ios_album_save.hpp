// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include <functional>

/// Moves a picture file into the device's photo album.
class iOSAlbumSave : public Component {
public:
    using albumSaveCallback = std::function<void(bool isSuccess, const std::string& error)>;

    /// Calls back once, when the save has ended. A file that couldn't be saved stays where it is.
    void saveAlbum(const std::string& path, albumSaveCallback callback);
    /// The album's answer: empty when it has the picture.
    void finishSaveAlbum(const std::string& error);

private:
    std::string imagePath;
    albumSaveCallback saveCallback;
};
