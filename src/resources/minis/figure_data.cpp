/*
 * Reads figures from text and expands their keys into the per-frame tracks that `AnimationData`
 * plays. The importer takes the text line by line, gathers sheets, parts and motions with their
 * keys, and in `finish` writes out each part's values for the frames of all motions, laid end to
 * end. A figure can be parsed in the background ahead of its use; the loader registered for
 * ".figure" picks up that result or reads the file itself. Parts are known by their index, which
 * also links the importer's parallel lists.
 */
#include "resources/minis/figure_data.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/files.hpp"
#include "engine/play/timeline.hpp"
#include "resources/loading/resource_files.hpp"
#include <algorithm>
#include <future>
#include <map>

using engine::Numbers;
using engine::readText;
using engine::Words;

namespace {

using Bools = KeyFrame::ValueBools;
using Cell = KeyFrame::ValueCell::Data;

// The values whose keys must be numbers. A property that is neither here nor one of cell, flags
// and say is refused.
constexpr std::string_view numeric[] = {"position", "rotation", "scale", "alpha",
                                        "color",    "origin",   "lean",  "priority"};
// A key holds exactly one of these names, so a new key replaces the flag before it; "none" clears
// it.
const std::map<std::string, std::uint32_t, std::less<>> flagNames = {
    {"none", 0}, {"hide", Bools::HIDE}, {"flipX", Bools::FLIPX}, {"flipY", Bools::FLIPY}};

/// The keys of one value of one part, as they were written.
struct Keys : engine::Timeline::Track {
    bool again = false;

    // A repeating track starts over at the time of its last key. With keys at 0, 5 and 10, frame
    // 23 is read at 3 and frame 10 at 0. The last time must be at least 1, which `readTrack`
    // ensures, or the remainder would divide by zero.
    float timeOf(int frame) const { return again ? frame % int(keys.back().time) : frame; }
    Numbers numbersAt(int frame) const { return at(timeOf(frame)); }
    /// A text holds from its key to the next.
    const std::string& textAt(int frame) const {
        // Finds the first key after this time and steps back one: with keys at 0, 5 and 10, time 7
        // finds 10 and gives the text at 5. Before the first key that key's text already holds.
        // The keys must be in order of time.
        auto next = std::ranges::upper_bound(keys, timeOf(frame), {}, &engine::Timeline::Key::time);
        return (next == keys.begin() ? next : next - 1)->text;
    }
};

/// A motion as it was written.
struct Written {
    int frames = 0;
    std::map<std::pair<int, std::string>, Keys> tracks; ///< by the part's place and the value
};

// Lines build on those before them, so their order matters: a cell needs its sheet, a part its
// parent, a track its part. Tracks before the first motion go to `_rest`, later ones to the newest
// motion.
class Importer {
public:
    // False refuses the line. A first word that is no keyword is taken for the name of a part
    // whose track follows.
    bool readLine(const Words& line) {
        if (line[0] == "rate") return line.size() == 2 && readText(line[1], _rate) && _rate > 0;
        if (line[0] == "sheet") return readSheet(line);
        if (line[0] == "cell") return readCell(line);
        if (line[0] == "joint" || line[0] == "part") return readPart(line);
        return line[0] == "motion" ? readMotion(line) : readTrack(line);
    }

    // The index serves as default priority, which puts later parts above earlier ones. The figure
    // is moved out, so this can be called once.
    FigureData finish() {
        for (std::size_t i = 0; i < _figure.parts.size(); ++i) fill(_figure.parts[i], _places[i], float(i));
        return std::move(_figure);
    }

private:
    // ---- from text to keys

    template <class T> static int indexOf(const std::vector<T>& all, std::string_view name) {
        auto found = std::ranges::find(all, name, &T::name);
        return found == all.end() ? -1 : int(found - all.begin());
    }
    // Searches all sheets, since a cell is named without its sheet. `readCell` refuses a name that
    // is already taken, so there is one match at most.
    const Cell* cell(std::string_view name) const {
        for (auto& sheet : _figure.sheets)
            if (int i = indexOf(sheet.cells, name); i >= 0) return &sheet.cells[i];
        return nullptr;
    }

    // The size is kept for the cells that follow, up to the next sheet.
    bool readSheet(const Words& line) {
        if (line.size() != 3 || !readText(line[2], _sheetSize) || _sheetSize.x <= 0 || _sheetSize.y <= 0) return false;
        _figure.sheets.push_back({std::string(line[1]), {}});
        return true;
    }

    bool readCell(const Words& line) {
        engine::Rect box;
        if (line.size() != 3 || _figure.sheets.empty() || cell(line[1]) || !readText(line[2], box)) return false;
        // The pivot is the picture's middle, counted from its own corner: a box of 60 by 140 gives
        // 30,70.
        _figure.sheets.back().cells.push_back(
            {int(_figure.sheets.size()) - 1, box, {box.width / 2, box.height / 2}, _sheetSize, std::string(line[1])});
        return true;
    }

    // Parts are refused once a motion has begun. For a name other than "-" the parent must already
    // be there, so parents stand before their children in the list.
    bool readPart(const Words& line) {
        const bool isSprite = line[0] == "part";
        const bool fits = isSprite ? line.size() == 5 || line.size() == 6 : line.size() == 4;
        if (!fits || !_motions.empty() || indexOf(_figure.parts, line[1]) >= 0) return false;
        // Looked up before the new part is added, so a part can't hang on itself.
        const int parent = indexOf(_figure.parts, line[2]);
        auto& part = _figure.parts.emplace_back();
        part.name = line[1], part.parent = parent, part.isSprite = isSprite;
        if ((parent < 0 && line[2] != "-") || !readText(line[3], _places.emplace_back())) return false;
        if (line.size() == 6 && !readText(line[5], part.blend)) return false;
        // The picture becomes an ordinary key at frame 0 in `_rest`, which a motion's own cell
        // track can replace. The part must be in the list by now, as `readTrack` looks it up by
        // name.
        return !isSprite || readTrack({line[1], "cell", "0:" + std::string(line[4])});
    }

    bool readMotion(const Words& line) {
        constexpr int longest = 36'000; // each part takes room for all of them
        // Starts from the resting tracks; a motion "like" another takes that one's frames and
        // tracks instead, the rest already among them. Both are copies, so later lines change the
        // new motion alone.
        Written motion = _rest;
        if (line.size() == 4 && line[2] == "like" && indexOf(_figure.motions, line[3]) >= 0)
            motion = _motions[indexOf(_figure.motions, line[3])];
        else if (line.size() != 3 || !readText(line[2], motion.frames) || motion.frames < 1 || motion.frames > longest)
            return false;
        if (indexOf(_figure.motions, line[1]) >= 0) return false;
        // Motions share one row of frames: one of 40 and one of 20 take 0 to 39 and 40 to 59. The
        // rate is the one in force at this line, also for a copied motion.
        const int first = _figure.motions.empty() ? 0 : _figure.motions.back().last + 1;
        _figure.motions.push_back({std::string(line[1]), first, first + motion.frames - 1, _rate});
        _motions.push_back(std::move(motion));
        return true;
    }

    // The line is taken by value because a closing "again" is cut off before the timeline reads
    // it. A second track for the same part and value replaces the first, keys and all, which is
    // how a motion departs from the rest or from the motion it copies.
    bool readTrack(Words line) {
        const bool again = line.back() == "again";
        if (again) line.pop_back();
        engine::Timeline read;
        const int part = line.empty() ? -1 : indexOf(_figure.parts, line[0]);
        if (part < 0 || !read.read(line) || read.tracks.empty()) return false;
        Keys track{std::move(read.tracks[0]), again};
        for (std::size_t i = 0; i < track.keys.size(); ++i) {
            if (!means(track.property, track.keys[i].text)) return false;
            // Keys begin at the third word, after part and property. One colon means frame and
            // value without an ease: "5:130" gets the soft one.
            if (std::ranges::count(line[i + 2], ':') == 1) track.keys[i].ease = engine::Ease::InOutSine;
        }
        if (again && track.keys.back().time < 1) return false;
        (_motions.empty() ? _rest : _motions.back()).tracks[{part, track.property}] = track;
        return true;
    }

    /// Can this value be that?
    bool means(std::string_view value, const std::string& text) const {
        if (value == "cell") return text == "none" || cell(text);
        if (value == "flags") return flagNames.contains(text);
        Numbers numbers;
        return value == "say" || (std::ranges::count(numeric, value) && engine::readNumbers(text, numbers));
    }

    // ---- from keys to a value a frame

    /// What `read` makes of a part's keys on each frame of all motions. Empty when no motion has such keys.
    template <class T, class Read>
    std::vector<T> values(const FigureData::Part& part, const char* value, T otherwise, Read read) const {
        // The index comes from the address, so `part` must be an element of `_figure.parts` and
        // not a copy.
        const std::pair<int, std::string> name(int(&part - _figure.parts.data()), value);
        std::vector<const Keys*> written;
        for (auto& motion : _motions) {
            const auto found = motion.tracks.find(name);
            written.push_back(found == motion.tracks.end() ? nullptr : &found->second);
        }
        std::vector<T> all;
        // Also true when there are no motions, which keeps `back()` below from being called on an
        // empty list.
        if (std::ranges::count(written, nullptr) == std::ssize(written)) return all;
        all.reserve(std::size_t(_figure.motions.back().last) + 1);
        // Frames restart at 0 in each motion while the results follow one another. With motions of
        // 40 and 20 frames and keys only in the second, there are 40 times `otherwise`, then 20
        // values read. `read` is called in rising order, which the callers that number things
        // depend on.
        for (std::size_t i = 0; i < written.size(); ++i)
            if (!written[i])
                all.insert(all.end(), std::size_t(_motions[i].frames), otherwise);
            else
                for (int frame = 0; frame < _motions[i].frames; ++frame) all.push_back(read(*written[i], frame));
        return all;
    }
    template <class T, class Make>
    std::vector<T> numbers(const FigureData::Part& part, const char* value, Numbers otherwise, Make make) const {
        return values(part, value, make(otherwise),
                      [&](const Keys& keys, int frame) { return make(keys.numbersAt(frame)); });
    }
    /// The same in runs. What never moves is one run of `otherwise`.
    template <class T, class Make>
    auto runs(const FigureData::Part& part, const char* value, Numbers otherwise, Make make) const {
        auto pairs = ValueLengthPair<T>::convertFromValueArray(numbers<T>(part, value, otherwise, make));
        // A part that has no keys for a value still needs the default: its place and its order
        // reach the data through this run. It covers the last frame's index plus one, so all
        // frames.
        if (pairs.empty() && !_motions.empty()) pairs.push_back({make(otherwise), _figure.motions.back().last + 1});
        return pairs;
    }

    void fill(FigureData::Part& part, Vec2 place, float order) const {
        auto one = [](Numbers n) { return n[0]; };
        auto two = [](Numbers n) { return Vec2{n[0], n[1]}; };
        auto& data = part.data;
        // Keys are relative to the part's place: place 40,-90 with key 5,0 gives 45,-90.
        data.AnimationDataPosition =
            runs<Vec3>(part, "position", 0, [&](Numbers n) { return Vec3{place.x + n[0], place.y + n[1], 0}; });
        data.AnimationDataRotation = runs<Vec3>(part, "rotation", 0, [](Numbers n) { return Vec3{0, 0, n[0]}; });
        data.AnimationDataScaling = runs<Vec2>(part, "scale", 1, two);
        data.AnimationDataPriority = runs<float>(part, "priority", order, one);
        data.AnimationDataOpacityRate = numbers<float>(part, "alpha", 1, one);
        // VALID is set with and without keys, and the named flag is added to it.
        data.AnimationDataFlags = SerializeLZSSKeyFrameValueBoolsArray::convert(
            values(part, "flags", Bools{Bools::VALID},
                   [](const Keys& keys, int frame) { return Bools{Bools::VALID | flagNames.at(keys.textAt(frame))}; }));
        data.DataPlain.AnimationDataOriginOffset = runs<Vec2>(part, "origin", 0, two);
        data.DataPlain.AnimationDataColorBlend =
            numbers<engine::Color>(part, "color", 1, [](Numbers n) { return engine::Color{n[0], n[1], n[2], n[3]}; });
        data.DataPlain.AnimationDataVertexCorrection = SerializeLZSSKeyFrameValueQuadrilateralArray::convert(
            numbers<KeyFrame::ValueQuadrilateral>(part, "lean", 0, [](Numbers n) {
                // The first two corners move by the first number and the other two by the second,
                // sideways only.
                return KeyFrame::ValueQuadrilateral{{{{n[0], 0}, {n[0], 0}, {n[1], 0}, {n[1], 0}}}};
            }));
        fillCells(part);
        fillUserData(part);
    }

    // Gives the part a table with just the cells it uses, numbered by first use: hand, fist, hand
    // become 0, 1, 0. "none" is not entered, so the search for it gives -1, a frame without a
    // picture.
    void fillCells(FigureData::Part& part) const {
        std::vector<Cell> used;
        const std::string* last = nullptr;
        int number = -1;
        part.data.DataPlain.AnimationDataCell = values(part, "cell", -1, [&](const Keys& keys, int frame) {
            auto& name = keys.textAt(frame);
            // Compares addresses, not texts: the same key on the next frame gives the same string
            // object, and the search is spared.
            if (std::exchange(last, &name) == &name) return number; // as in most frames
            if (name != "none" && indexOf(used, name) < 0) used.push_back(*cell(name));
            return number = indexOf(used, name);
        });
        part.data.DataPlain.ArrayDataBodyCell = SerializeLZSSKeyFrameValueCellDataArray::convert(used);
    }

    void fillUserData(FigureData::Part& part) const {
        std::vector<std::string> said;
        part.data.AnimationDataUser = IntegerValueBoolsValueLengthPair::convertFromValueArray(
            values(part, "say", -1, [&](const Keys& keys, int frame) {
                // A text is said on the very frame of its key, unlike cells, which hold until the
                // next; other frames get -1. In a repeating track it is entered anew on each
                // round, and a key at the closing time is not reached because that frame counts as
                // 0.
                auto key = std::ranges::find(keys.keys, keys.timeOf(frame), &engine::Timeline::Key::time);
                if (key == keys.keys.end()) return -1;
                said.push_back(key->text);
                return int(said.size()) - 1;
            }));
        part.data.ArrayDataBodyUser = std::move(said);
    }

    FigureData _figure;
    // Has the same indices as `_figure.parts`, as `_motions` has those of `_figure.motions`.
    std::vector<Vec2> _places; ///< of the parts
    Written _rest;
    std::vector<Written> _motions;
    Vec2 _sheetSize;
    float _rate = 30;
};

std::map<std::string, std::future<FigureData>> ahead; ///< by their paths
// Weak, so that this list doesn't keep a figure alive; it only shows `readAhead` that one is still
// in use.
std::map<std::string, std::weak_ptr<FigureData>> inUse;

const bool told = ResourceKind::tell(".figure", [](const std::string& path) {
    // The entry is taken out before `get`, which waits for a reading still under way and rethrows
    // its error. A failed reading is therefore not kept, and the next load starts from the file.
    auto begun = ahead.extract(path);
    auto figure =
        std::make_shared<FigureData>(begun ? begun.mapped().get() : FigureData::read(engine::files::read(path), path));
    inUse[path] = figure;
    return figure;
});

} // namespace

FigureData FigureData::read(std::string_view text, const std::string& file) {
    Importer importer;
    engine::readLines(text, file, [&](const Words& line) { return importer.readLine(line); });
    return importer.finish();
}

void FigureData::readAhead(const std::string& name) {
    const std::string path = ResourceFiles::builtIn().find(name + ".figure");
    if (path.empty() || ahead.contains(path)) return; // whoever asks for it hears that there is none
    // The lookup may add an empty entry, which counts as expired.
    if (!inUse[path].expired()) return;               // whoever asks for it gets that one
    engine::guarded([&] {
        // The file is read here, by the caller, as the capture is made; the parsing alone runs in
        // the background. The right side is evaluated first, so a file that can't be read leaves
        // no entry in `ahead`. An error in the text waits in the future until the loader asks.
        ahead[path] =
            std::async(std::launch::async, [path, text = engine::files::read(path)] { return read(text, path); });
    });
}

// True even when the figure is missing, since the field then holds null instead of being refused.
bool readText(std::string_view name, std::shared_ptr<FigureData>& figure) {
    const std::string file = std::string(name) + ".figure", path = ResourceFiles::builtIn().find(file);
    if (path.empty()) TQDebug::LogError(file + ": is not among the built-in resources");
    figure = path.empty() ? nullptr : ResourceKind::load(path).as<FigureData>();
    return true;
}
