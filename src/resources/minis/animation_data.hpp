#pragma once
#include "engine/play/sprite_part.hpp"
#include "resources/minis/key_frame.hpp"

/// All that one part of a sprite animation does, a value for each frame. A track covers all frames or is empty: then
/// nothing moves that value. Copies share their tracks; each has a cell table of its own.
struct AnimationData {
    /// Values that are set as a whole and then only read.
    template <class Values> class Track {
    public:
        Track() = default;
        Track(Values values) : _values(std::make_shared<const Values>(std::move(values))) {}
        const Values& operator*() const {
            static const Values none;
            return _values ? *_values : none;
        }
        const Values* operator->() const { return &**this; }

    private:
        std::shared_ptr<const Values> _values;
    };
    template <class T> using Array = Track<std::vector<T>>;

    /// Which of `DataPlain` and `DataFix` has its pictures.
    enum class KindFormat { PLAIN, FIX } KindDataFormat = KindFormat::PLAIN;

    Track<SerializeLZSSKeyFrameValueBoolsArray> AnimationDataFlags;
    Array<Vector3ValueLengthPair> AnimationDataPosition, AnimationDataRotation;
    Array<Vector2ValueLengthPair> AnimationDataScaling;
    Array<float> AnimationDataOpacityRate;
    Array<FloatValueBoolsValueLengthPair> AnimationDataPriority;
    /// Places in the two arrays below; negative for a frame without data.
    Array<IntegerValueBoolsValueLengthPair> AnimationDataUser, AnimationDataInstance;
    Array<std::string> ArrayDataBodyUser, ArrayDataBodyInstance;

    struct Plain {
        Array<engine::Color> AnimationDataColorBlend;
        Track<SerializeLZSSKeyFrameValueQuadrilateralArray> AnimationDataVertexCorrection;
        Array<Vector2ValueLengthPair> AnimationDataOriginOffset, AnimationDataAnchorPosition, AnimationDataAnchorSize,
            AnimationDataTextureTranslate, AnimationDataTextureScale, AnimationDataTextureExpand;
        Array<FloatValueBoolsValueLengthPair> AnimationDataTextureRotate, AnimationDataCollisionRadius;
        Array<int> AnimationDataCell;                              ///< negative for a frame without a picture
        SerializeLZSSKeyFrameValueCellDataArray ArrayDataBodyCell; ///< by those numbers
    } DataPlain;

    struct Fix {
        using MeshAlies = KeyFrame::MeshAlies;
        Track<SerializeLZSSMeshAliesArray> AnimationDataMesh;
        Array<Vec2> AnimationDataCollisionSize, AnimationDataCollisionPivot;
        Array<FloatValueBoolsValueLengthPair> AnimationDataCollisionRadius;
    } DataFix;

    /// How it stands on a frame that the animation has.
    engine::SpritePart::Pose PoseAt(int frame) const;
    std::string_view UserDataAt(int frame) const;
};
