#include "engine/draw/fonts.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include "engine/play/words.hpp"
#include "engine/type.hpp"
#include "engine/utf8.hpp"
#include <algorithm>
#include <cmath>
#include <ft2build.h>
#include <hb.h>
#include <map>
#include <span>
#include <tuple>
#include <unordered_map>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_OUTLINE_H

namespace engine {

namespace {
struct EndGlyph {
    void operator()(FT_GlyphRec* glyph) const { FT_Done_Glyph(glyph); }
};
using Outline = std::unique_ptr<FT_GlyphRec, EndGlyph>;

struct Font {
    std::string file; ///< with its index
    FT_Face face;
    float bolder;
    hb_font_t* shaper;
    std::unordered_map<std::uint64_t, float> kerning; ///< of pairs seen so far
    std::unordered_map<unsigned, Outline> outlines;   ///< of signs printed so far
};

/// M PLUS and Noto keep their kerning where FreeType doesn't look: in the table for whole scripts.
hb_font_t* makeShaper(const std::string& file, int index) {
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, index);
    hb_font_t* font = hb_font_create(face);
    hb_face_destroy(face), hb_blob_destroy(blob);
    return font;
}
} // namespace

class Fonts::Chain {
public:
    struct Link {
        std::uint16_t font;
        std::u32string spared;
    };
    std::vector<Link> fonts;
    mutable std::unordered_map<char32_t, Sign> found;
};

struct Fonts::Library {
    FT_Library types;
    std::vector<Font> fonts;
    std::map<std::string, Chain, std::less<>> chains;
    /// Signs that were printed for the line round them, by font, sign, size and place: each is mostly asked for next.
    std::map<std::tuple<int, int, float, int>, Print> inner;
};

Fonts::Fonts() : _library(new Library) { FT_Init_FreeType(&_library->types); }

Fonts::~Fonts() {
    for (auto& font : _library->fonts) hb_font_destroy(font.shaper);
    _library->fonts.clear();
    FT_Done_FreeType(_library->types);
}

Fonts& Fonts::all() {
    static Fonts fonts;
    return fonts;
}

bool Fonts::add(const std::string& chain, const std::string& file, int index, float bolder, std::string_view spared) {
    auto& fonts = _library->fonts;
    std::string key = file + ":" + std::to_string(index);
    auto known = std::find_if(fonts.begin(), fonts.end(), [&](auto& font) { return font.file == key; });
    std::uint16_t number = known - fonts.begin();
    if (known == fonts.end()) {
        FT_Face face;
        if (FT_New_Face(_library->types, file.c_str(), index, &face))
            return logError(file + ": can't be read as a font"), false;
        if (!FT_IS_SCALABLE(face)) return FT_Done_Face(face), logError(file + ": has no outlines"), false;
        fonts.push_back({key, face, bolder, makeShaper(file, index), {}, {}});
    }
    _library->chains[chain].fonts.push_back({number, toCharacters(spared)});
    return true;
}

const Fonts::Chain* Fonts::chain(std::string_view name) const {
    auto it = _library->chains.find(name);
    return it == _library->chains.end() ? nullptr : &it->second;
}

const Fonts::Sign& Fonts::find(const Chain& chain, char32_t c) const {
    auto [it, isNew] = chain.found.try_emplace(c);
    if (!isNew) return it->second;
    Sign& sign = it->second;
    // Japanese sets its ellipsis in the middle of the line; the fonts have it on the ground.
    if (c == U'…')
        if (const Sign& raised = find(chain, U'⋯'); raised.glyph) return sign = raised;
    sign.font = chain.fonts.front().font;
    for (auto& [font, spared] : chain.fonts)
        if (unsigned glyph = FT_Get_Char_Index(_library->fonts[font].face, c); glyph && spared.find(c) == spared.npos) {
            sign.font = font, sign.glyph = glyph;
            break;
        }
    FT_Face face = _library->fonts[sign.font].face;
    FT_Fixed advance = 0;
    if (!FT_Get_Advance(face, sign.glyph, FT_LOAD_NO_SCALE, &advance))
        sign.advance = float(advance) / face->units_per_EM;
    return sign;
}

/// How much farther apart these two stand than alone, in sizes.
static float kerningOf(hb_font_t* font, char32_t left, char32_t right) {
    hb_buffer_t* line = hb_buffer_create();
    hb_buffer_add(line, left, 0), hb_buffer_add(line, right, 0);
    hb_buffer_set_content_type(line, HB_BUFFER_CONTENT_TYPE_UNICODE), hb_buffer_guess_segment_properties(line);
    static const hb_feature_t apart[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u},
                                         {HB_TAG('c', 'a', 'l', 't'), 0, 0, ~0u}};
    hb_shape(font, line, apart, std::size(apart));
    unsigned count;
    auto signs = hb_buffer_get_glyph_infos(line, &count);
    auto places = hb_buffer_get_glyph_positions(line, &count);
    float more = 0;
    for (unsigned i = 0; i < count; ++i)
        more += float(places[i].x_advance - hb_font_get_glyph_h_advance(font, signs[i].codepoint));
    hb_buffer_destroy(line);
    return more / float(hb_face_get_upem(hb_font_get_face(font)));
}

float Fonts::kerning(unsigned font, char32_t left, char32_t right) const {
    Font& own = _library->fonts[font];
    auto [pair, isNew] = own.kerning.try_emplace(std::uint64_t(left) << 32 | right);
    if (isNew) pair->second = kerningOf(own.shaper, left, right);
    return pair->second;
}

/// In pixels. A larger one is a slip of the pen, and would take minutes to print.
constexpr float largestSign = 2048;

/// The sign, grown by so many pixels all round. A pixel's cover tells how far the sign reaches into it, so the edge
/// stays smooth; stroking its curves instead would be most of what a new page costs.
static Fonts::Print widened(const Fonts::Print& sign, float by) {
    constexpr float atOnce = 6; // the work grows with the square of it
    if (by > atOnce) return widened(widened(sign, atOnce), by - atOnce);
    const int more = int(std::ceil(by)), width = sign.width + 2 * more, height = sign.height + 2 * more;
    // In rows as long as the result's, each step aside is one run over all pixels.
    std::vector<std::uint8_t> from(std::size_t(width) * sign.height - 2 * more), to(std::size_t(width) * height);
    for (int y = 0; y < sign.height; ++y) std::copy_n(&sign.cover[y * sign.width], sign.width, &from[y * width]);
    std::vector<std::uint8_t> reached(from.size());
    for (int y = 0; y <= more; ++y)
        for (int x = 0; x <= more; ++x) {
            const auto spare = std::int16_t(255 * std::min(1.f, by - std::hypot(float(x), float(y))));
            if (spare <= -255) break;
            std::ranges::transform(from, reached.begin(), [spare](std::uint8_t cover) {
                return std::uint8_t(cover ? std::clamp<std::int16_t>(cover + spare, 0, 255) : 0);
            });
            for (int down : {y, -y})
                for (int right : {x, -x}) {
                    std::uint8_t* at = &to[(down + more) * width + right + more];
                    std::ranges::transform(reached, std::span(at, reached.size()), at,
                                           [](std::uint8_t a, std::uint8_t b) { return std::max(a, b); });
                }
        }
    return {sign.left - more, sign.top + more, width, height, std::move(to)};
}

/// The sign with a pixel for each unit of its font. Read once: a text has the same few signs in many sizes and places.
static FT_Glyph outlineOf(Font& font, unsigned sign) {
    constexpr std::size_t most = 2000; // some 3 MB
    if (font.outlines.size() == most) font.outlines.clear();
    auto [known, isNew] = font.outlines.try_emplace(sign);
    FT_Glyph read;
    if (isNew && !FT_Set_Char_Size(font.face, 0, font.face->units_per_EM * 64, 72, 72) &&
        !FT_Load_Glyph(font.face, sign, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) &&
        !FT_Get_Glyph(font.face->glyph, &read))
        known->second.reset(read);
    return known->second.get();
}

Fonts::Print Fonts::print(const Look& look) const {
    if (!(look.pixels + 2 * look.edge < largestSign)) return {};
    auto& inner = _library->inner;
    const std::tuple key(look.font, look.glyph, look.pixels, look.quarter);
    if (look.edge > 0) {
        if (inner.size() > 500) inner.clear();
        Print& sign = inner[key] = print({look.font, look.glyph, look.pixels, 0, look.quarter});
        return sign.width && sign.height ? widened(sign, look.edge) : sign;
    }
    if (auto known = inner.extract(key)) return std::move(known.mapped());
    Font& font = _library->fonts[look.font];
    const FT_F26Dot6 size = std::lround(look.pixels * 64);
    FT_Glyph known = outlineOf(font, look.glyph), glyph;
    if (!known || FT_Glyph_Copy(known, &glyph)) return {};
    const FT_Fixed scale = FT_DivFix(size, font.face->units_per_EM * 64);
    const FT_Matrix smaller{scale, 0, 0, scale};
    FT_Outline_Transform(&reinterpret_cast<FT_OutlineGlyph>(glyph)->outline, &smaller);
    if (font.bolder > 0) { // grows to the right and up: put back into the middle
        auto outline = &reinterpret_cast<FT_OutlineGlyph>(glyph)->outline;
        FT_Pos more = std::lround(size * font.bolder);
        FT_Outline_Embolden(outline, more), FT_Outline_Translate(outline, -more / 2, -more / 2);
    }
    FT_Vector shift{look.quarter * 16, 0};
    Print print;
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true)) {
        auto made = reinterpret_cast<FT_BitmapGlyph>(glyph);
        auto& bitmap = made->bitmap;
        print = {made->left, made->top, int(bitmap.width), int(bitmap.rows), {}};
        for (int y = 0; y < print.height; ++y)
            print.cover.insert(print.cover.end(), bitmap.buffer + y * bitmap.pitch,
                               bitmap.buffer + y * bitmap.pitch + print.width);
    }
    FT_Done_Glyph(glyph);
    return print;
}

void Fonts::load(const std::string& list) {
    guarded([&] {
        readLines(files::read(list), list, [&](const Words& w) {
            int index = 0;
            float bolder = 0;
            if (w.size() < 2 || w.size() > 5 || (w.size() > 2 && !readText(w[2], index)) ||
                (w.size() > 3 && !readText(w[3], bolder)))
                return false;
            const std::string beside = w[1].starts_with('/') ? "" : files::folderOf(list) + "/";
            add(std::string(w[0]), beside + std::string(w[1]), index, bolder, w.size() > 4 ? w[4] : "");
            return true;
        });
    });
}

} // namespace engine
