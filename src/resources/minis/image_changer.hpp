#pragma once
#include "resources/loading/text_asset.hpp"
#include "resources/minis/image_changer_main.hpp"

/// Gives a figure another character's look. Each call is answered exactly once, in a later frame; one that the next
/// call overtakes is answered with false.
class ImageChanger : public ImageChangerMain {
public:
    /// With a sheet and a layout that are loaded. Without a callback, `IsComplete` tells the outcome.
    void ReplaceImage(SpriteFigure* root, std::shared_ptr<engine::Texture> texture, std::string layout,
                      onComplete = {});
    void ReplaceImage(SpriteFigure* root, std::shared_ptr<engine::Texture> texture,
                      const std::shared_ptr<TextAsset>& layout, onComplete = {});

    /// With built-in resources: PATH.png and PATH.json for the character, and for each avatar that is laid over it.
    void ReplaceImage(SpriteFigure* root, std::string charFileName, std::vector<std::string> avatarFileNames,
                      onComplete = {});
    void ReplaceImage(SpriteFigure* root, std::string charFileName, std::string avatarFileName, onComplete = {});

    bool IsComplete() const { return _isComplete; }
    /// Logs it, and tells whoever waits that it has failed.
    void ErrorCallbackThrow(const std::string& message);

private:
    void begin(SpriteFigure* root, onComplete);
    Routine load();

    std::string replaceCharFileName;
    std::vector<std::string> replaceAvatarFileNameList;
    bool _isComplete = false;
    Scope _work{this};
};
