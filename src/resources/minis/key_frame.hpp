#pragma once
#include "core/game.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/rect.hpp"
#include "resources/minis/serialize_lzss_array.hpp"
#include "resources/minis/value_length_pair.hpp"
#include <array>
#include <cstdint>

// What a part of a sprite animation has on one frame, and the compact arrays that keep it for all frames.

namespace KeyFrame {

struct ValueBools {
    enum FlagData : std::uint32_t {
        VALID = 0x40000000,
        HIDE = 0x00010000,
        FLIPX = 0x00100000,
        FLIPY = 0x00200000,
        FLIPXTEXTURE = 0x00400000,
        FLIPYTEXTURE = 0x00200000,
        TEXTURENO = 0x0000FFFF,
        CLEAR = 0x0000FFFF,
    };
    std::uint32_t Flag = CLEAR;

    bool operator==(const ValueBools&) const = default;
};
std::string keyOf(const ValueBools&);

namespace ValueCell {
/// A picture on a sheet, in pixels with y down.
struct Data {
    int TextureNo = -1;     ///< none: no picture
    engine::Rect Rectangle; ///< from the sheet's upper left
    Vec2 Pivot;             ///< from the picture's upper left
    Vec2 SizeOriginal;      ///< of the sheet
    std::string name;

    bool operator==(const Data&) const = default;
};
std::string keyOf(const Data&);
} // namespace ValueCell

/// How far a picture's corners are moved: upper left, upper right, lower left, lower right.
struct ValueQuadrilateral {
    std::array<Vec2, 4> Coordinate{};

    bool operator==(const ValueQuadrilateral&) const = default;
};
std::string keyOf(const ValueQuadrilateral&);

/// A picture whose corners were worked out beforehand.
struct MeshAlies {
    std::vector<Vec3> Coordinate;
    std::vector<std::array<std::uint8_t, 4>> ColorOverlay;
    std::vector<Vec2> UV, UV2;

    bool operator==(const MeshAlies&) const = default;
};
std::string keyOf(const MeshAlies&);

} // namespace KeyFrame

using Vector3ValueLengthPair = ValueLengthPair<Vec3>;
using Vector2ValueLengthPair = ValueLengthPair<Vec2>;
using FloatValueBoolsValueLengthPair = ValueLengthPair<float>;
using IntegerValueBoolsValueLengthPair = ValueLengthPair<int>;
using ColorValueLengthPair = ValueLengthPair<engine::Color>;
using KeyFrameValueBoolsValueLengthPair = ValueLengthPair<KeyFrame::ValueBools>;

using KeyFrameValueBoolsPair = TQLib::Serialize::KeyAndValue<int, KeyFrame::ValueBools>;
using KeyFrameValueBoolsTable = TQLib::Serialize::TableBase<int, KeyFrame::ValueBools>;
using SerializeLZSSKeyFrameValueBoolsArray =
    SerializeLZSSArray<KeyFrame::ValueBools, KeyFrameValueBoolsTable, KeyFrameValueBoolsPair>;

using KeyFrameValueCellDataPair = TQLib::Serialize::KeyAndValue<int, KeyFrame::ValueCell::Data>;
using KeyFrameValueCellDataTable = TQLib::Serialize::TableBase<int, KeyFrame::ValueCell::Data>;
using SerializeLZSSKeyFrameValueCellDataArray =
    SerializeLZSSArray<KeyFrame::ValueCell::Data, KeyFrameValueCellDataTable, KeyFrameValueCellDataPair>;

using KeyFrameValueQuadrilateralPair = TQLib::Serialize::KeyAndValue<int, KeyFrame::ValueQuadrilateral>;
using KeyFrameValueQuadrilateralTable = TQLib::Serialize::TableBase<int, KeyFrame::ValueQuadrilateral>;
using SerializeLZSSKeyFrameValueQuadrilateralArray =
    SerializeLZSSArray<KeyFrame::ValueQuadrilateral, KeyFrameValueQuadrilateralTable, KeyFrameValueQuadrilateralPair>;

using MeshAliesPair = TQLib::Serialize::KeyAndValue<int, KeyFrame::MeshAlies>;
using MeshAliesTable = TQLib::Serialize::TableBase<int, KeyFrame::MeshAlies>;
using SerializeLZSSMeshAliesArray = SerializeLZSSArray<KeyFrame::MeshAlies, MeshAliesTable, MeshAliesPair>;
