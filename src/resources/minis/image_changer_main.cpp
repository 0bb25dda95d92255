/*
 * Dresses a figure in the pictures of another sheet. `ReplaceImageRoutine` waits a frame, lets
 * `replace` do the work and passes its result to the callback. `replace` pairs sheets with
 * layouts, has the compositor merge them when something is worn, exchanges the figure's first
 * sheet and then hides or changes its sprite parts one by one. The protected fields are its input
 * and have to be filled before it runs. The work is spread over frames, so the figure may be half
 * changed, or gone, between two steps.
 */
#include "resources/minis/image_changer_main.hpp"
#include "core/tq_debug.hpp"
#include "resources/minis/image_compositor.hpp"
#include "resources/minis/material_image_changer.hpp"
#include "resources/minis/sprite_figure.hpp"
#include "resources/minis/time_slice.hpp"
#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

namespace {

/// No texture is larger. Pictures are made as large as a layout says, so it isn't believed beyond that.
constexpr int mostPixels = 4096;

int pixels(const nlohmann::ordered_json& frame, const char* name) {
    auto& number = frame.at(name);
    // 0 and 4096 pass; -1, 4097, 12.5 and a text throw. `ParseJsonToLayoutData` catches that, so
    // one bad number discards the whole layout.
    if (!number.is_number_integer() || number < 0 || number > mostPixels)
        throw std::runtime_error(std::string(name) + " is no number of pixels");
    return number;
}

/// None without a sheet or a layout.
std::optional<PartsLayout> layoutOn(const std::shared_ptr<engine::Texture>& sheet, const std::string& text) {
    std::optional<PartsLayout> layout;
    if (sheet) ImageChangerMain::ParseJsonToLayoutData(text, layout);
    // The text names no sheet. Each entry carries its own, because the compositor mixes entries of
    // several layouts.
    if (layout)
        for (auto& [name, part] : *layout) part.tex = sheet;
    return layout;
}

} // namespace

void ImageChangerMain::ParseJsonToLayoutData(const std::string& text, std::optional<PartsLayout>& layout) {
    layout.reset();
    if (text.empty()) return;
    try {
        // Filled apart and handed over at the end, so that an error halfway leaves no partial
        // layout.
        PartsLayout parts;
        const auto json = nlohmann::ordered_json::parse(text);
        for (auto& [file, part] : json.at("frames").get_ref<const nlohmann::ordered_json::object_t&>()) {
            auto& frame = part.at("frame");
            // "body.png" becomes "body", the name by which cells and objects look it up.
            parts.push_back({std::filesystem::path(file).stem(),
                             {{pixels(frame, "x"), pixels(frame, "y"), pixels(frame, "w"), pixels(frame, "h")}, {}}});
        }
        layout = std::move(parts);
    } catch (const std::exception& e) {
        TQDebug::LogError(std::string("a character's layout can't be read: ") + e.what());
    }
}

void ImageChangerMain::GetAllChildList(std::map<std::string, Handle<Object>>& children, const Object& parent) {
    for (auto& child : parent.children()) child->each([&](Object& below) { children[below.name] = &below; });
}

const PartsData* ImageChangerMain::GetPartsData(const PartsLayout& layout, std::string_view cellName,
                                                int textureNo) const {
    auto& cells = ssRoot->Cells(textureNo);
    // With the cells a, b, c and a layout that has only c, asking for b gives c. With only a in
    // the layout it gives none, as the search doesn't start over. A name that isn't among the
    // cells gives none either.
    for (auto cell = std::ranges::find(cells, cellName, &KeyFrame::ValueCell::Data::name); cell != cells.end(); ++cell)
        if (auto entry = layout.find(cell->name)) return entry;
    return nullptr;
}

void ImageChangerMain::PushCallback(bool isSuccess) {
    // The field is emptied before the call, so a callback may set the next one without losing it.
    if (auto told = std::exchange(callback, nullptr)) told(isSuccess);
}

Routine ImageChangerMain::ReplaceImageRoutine() {
    co_await nextFrame();
    bool isSuccess = false;
    try {
        isSuccess = co_await replace();
    } catch (const std::exception& e) { // the figure may go between two slices
        // `isSuccess` is still false here, so whoever waits is answered after an error too.
        TQDebug::LogError(e.what(), name());
    }
    PushCallback(isSuccess);
}

Task<bool> ImageChangerMain::replace() {
    TimeSlice slice;
    auto sheet = replaceCharImage;
    auto layout = layoutOn(sheet, replaceCharJson);
    if (!layout || !ssRoot) co_return false;
    co_await slice.CheckPoint();

    if (!replaceAvatarJsonList.empty()) {
        // The character goes first, since later layouts lie above earlier ones.
        std::vector<PartsLayout> layouts{*layout};
        for (std::size_t i = 0; i < std::min(replaceAvatarJsonList.size(), replaceAvatarImageList.size()); ++i) {
            // Something worn without a sheet or a readable layout is left out, and the rest is
            // still put on.
            if (auto worn = layoutOn(replaceAvatarImageList[i], replaceAvatarJsonList[i])) layouts.push_back(*worn);
            co_await slice.CheckPoint();
        }
        imgCompositor = object()->getOrAdd<ImageCompositor>();
        const double begun = engine::realTime();
        co_await imgCompositor->compositeImage(std::move(layouts));
        TQDebug::Log("CompositeTime : ", engine::realTime() - begun);
        sheet = imgCompositor->compositTex, layout = imgCompositor->compositJsonUvDataDic;
        if (!sheet) co_return false;
        co_await slice.CheckPoint();
    }

    matChanger = object()->getOrAdd<materialImageChanger>();
    matChanger->ChangeMaterial(sheet);
    std::map<std::string, Handle<Object>> allChildList;
    GetAllChildList(allChildList, *object());
    for (auto& [name, child] : allChildList) {
        if (auto part = child->get<FigurePart>(); part && part->isSprite) {
            // Here the object's name decides, while `replaceCells` goes by the names of the cells.
            // A hidden part keeps its old cells.
            part->hide(!layout->find(name));
            if (!part->hidden()) replaceCells(*part, *layout, *sheet);
        }
        co_await slice.CheckPoint();
    }
    co_return true;
}

void ImageChangerMain::replaceCells(FigurePart& part, const PartsLayout& layout, const engine::Texture& sheet) const {
    if (part.data.KindDataFormat != AnimationData::KindFormat::PLAIN) return;
    auto& table = part.data.DataPlain.ArrayDataBodyCell;
    // This is an unpacked copy: changes count only once it is packed again at the end.
    auto cells = table.toArray();
    for (auto& cell : cells) {
        // Only the first sheet is exchanged: what lies on others stays where it is.
        auto entry = cell.TextureNo == 0 ? GetPartsData(layout, cell.name, cell.TextureNo) : nullptr;
        if (!entry) continue;
        auto [x, y, width, height] = entry->uv;
        // Half the difference in size keeps the middle in place: a cell 100 wide with its pivot at
        // 50 that becomes 120 wide gets 60. This needs the old rectangle, so it comes before the
        // next line.
        cell.Pivot.x += (width - cell.Rectangle.width) / 2, cell.Pivot.y += (height - cell.Rectangle.height) / 2;
        cell.Rectangle = {float(x), float(y), float(width), float(height)};
        cell.SizeOriginal = {float(sheet.width()), float(sheet.height())};
    }
    table = SerializeLZSSKeyFrameValueCellDataArray::convert(cells);
}
