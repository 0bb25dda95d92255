#pragma once
#include "engine/draw/image.hpp"
#include "engine/draw/on_card.hpp"
#include "engine/object.hpp"
#include <memory>

namespace engine {

/// A picture on the graphics card. Whoever shows it shares it; it goes with the last of them.
class Texture {
public:
    /// A PNG or JPEG file, drawn with `scale` pixels a page unit. None, and a line in the log, when it can't be read.
    static std::shared_ptr<Texture> load(const std::string& path, float scale = 2);

    explicit Texture(Image pixels, std::string name = {});
    ~Texture();
    Texture(const Texture&) = delete;

    /// Of its file, without folder and ending; empty when code made it.
    const std::string& name() const { return _name; }
    int width() const { return _width; }
    int height() const { return _height; }
    /// In page units. What code made has one pixel for each.
    Vec2 size() const { return {_width / _scale, _height / _scale}; }

    /// Does nothing shine through it?
    bool solid() const { return _solid; }

    /// How many of its pixels the graphics card has side by side for each: one, or a half.
    float share() const { return halves && !_path.empty() ? 0.5f : 1; }

    /// Its pixels as they are now.
    Image read() const;
    /// Writes a block of pixels, its upper left at x, y.
    void write(int x, int y, const Image& block);

    /// Files are brought to the graphics card at half their size: enough for a screen with one pixel a page unit, in a
    /// quarter of the memory. Say so before the first is shown.
    static bool halves;

    /// For the renderer: its name on the graphics card. The pixels go there when they are first shown, and again after
    /// the context was lost.
    unsigned id() const;

private:
    std::string _name, _path;
    int _width, _height;
    float _scale = 1;
    bool _solid;
    mutable Image _pixels; ///< none once the card has them, if its file has them too
    mutable OnCard _card;
};

/// For fields of templates, which name it: `assets` finds it.
bool readText(std::string_view name, std::shared_ptr<Texture>&);

} // namespace engine
