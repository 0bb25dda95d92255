#pragma once
#include "core/game.hpp"
#include "resources/minis/parts_layout.hpp"
#include <functional>
#include <map>
#include <optional>

class FigurePart;
class ImageCompositor;
class SpriteFigure;
class materialImageChanger;

/// Dresses the figure on or below its object as another character: its parts show the pictures of another sheet, middle
/// on middle. A layout says where they lie, and a part that it doesn't name is hidden:
///
///     {"frames": {"body.png": {"frame": {"x": 4, "y": 4, "w": 120, "h": 160}}}}
class ImageChangerMain : public Component {
public:
    using PartsData = ::PartsData;
    using onComplete = std::function<void(bool isSuccess)>;

    bool isLoading = false, isLoaded = false, isLoadError = true;

    /// Tells whoever waits, once.
    void PushCallback(bool isSuccess);

    /// The entry of that cell, or else that of the next one on the figure's sheet that has one: so a character with few
    /// faces shows the plain one. None when there is no such entry.
    const PartsData* GetPartsData(const PartsLayout& layout, std::string_view cellName, int textureNo) const;
    /// None for an empty text; none and a line in the log for one that is no layout.
    static void ParseJsonToLayoutData(const std::string& text, std::optional<PartsLayout>& layout);
    /// Adds all objects below `parent`. Of two with one name the later stays.
    static void GetAllChildList(std::map<std::string, Handle<Object>>& children, const Object& parent);

protected:
    /// Puts on what the fields below hold, from the next frame on, and calls back.
    Routine ReplaceImageRoutine();

    Handle<SpriteFigure> ssRoot;
    std::string replaceCharJson;
    std::shared_ptr<engine::Texture> replaceCharImage;
    std::vector<std::string> replaceAvatarJsonList;                       ///< what is worn over it,
    std::vector<std::shared_ptr<engine::Texture>> replaceAvatarImageList; ///< a sheet for each
    onComplete callback;

private:
    Task<bool> replace();
    void replaceCells(FigurePart&, const PartsLayout&, const engine::Texture& sheet) const;

    Handle<materialImageChanger> matChanger;
    Handle<ImageCompositor> imgCompositor;
};
