/*
 * Turns the tracks of one part into what is shown on a single frame. Three overloads of `at` hide
 * how a track is stored, as runs, as a plain list or packed, and give a default where it is empty.
 * `PoseAt` asks them value by value, and user data are found by a number in one track that leads
 * to a text in another.
 */
#include "resources/minis/animation_data.hpp"

template <class T> static T at(const AnimationData::Array<ValueLengthPair<T>>& track, int frame, T otherwise) {
    auto pair = ValueLengthPair<T>::searchFromArrayIndex(*track, frame);
    return pair ? pair->value : otherwise;
}

// A track that isn't empty must reach this frame, or `at` throws.
template <class T> static T at(const AnimationData::Array<T>& track, int frame, T otherwise) {
    return track->empty() ? otherwise : track->at(frame);
}

template <class T, class... Table>
static T at(const AnimationData::Track<SerializeLZSSArray<T, Table...>>& track, int frame, T otherwise) {
    return track->Length() ? track->searchFromArrayIndex(frame) : otherwise;
}

engine::SpritePart::Pose AnimationData::PoseAt(int frame) const {
    using Bools = KeyFrame::ValueBools;
    engine::SpritePart::Pose pose;
    const Vec3 position = at(AnimationDataPosition, frame, Vec3());
    pose.position = {position.x, position.y};
    pose.rotation = at(AnimationDataRotation, frame, Vec3()).z;
    pose.scale = at(AnimationDataScaling, frame, pose.scale);
    pose.priority = at(AnimationDataPriority, frame, pose.priority);
    pose.color = at(DataPlain.AnimationDataColorBlend, frame, pose.color);
    // The two alphas multiply: 0.5 in the colour and 0.5 as opacity show as 0.25.
    pose.color.a *= at(AnimationDataOpacityRate, frame, 1.f);

    const auto flags = at(AnimationDataFlags, frame, Bools()).Flag;
    const int number = at(DataPlain.AnimationDataCell, frame, -1);
    // Leaves before the cell table is searched, as there may be no cell to find. Position,
    // rotation, scale, priority and colour are already set; sheet and pixels keep the defaults of
    // `Pose`.
    if (flags & Bools::HIDE || number < 0 || !DataPlain.ArrayDataBodyCell.Length()) return pose;
    auto& cell = DataPlain.ArrayDataBodyCell.searchFromArrayIndex(number);
    const Vec2 origin = at(DataPlain.AnimationDataOriginOffset, frame, Vec2());
    pose.sheet = cell.TextureNo, pose.pixels = cell.Rectangle, pose.sheetSize = cell.SizeOriginal;
    // The offset moves the joint within the picture: pivot 30,70 with origin 5,0 gives 35,70.
    pose.pivot = {cell.Pivot.x + origin.x, cell.Pivot.y + origin.y};
    pose.mirror = {flags & Bools::FLIPX ? -1.f : 1.f, flags & Bools::FLIPY ? -1.f : 1.f};
    pose.bend = at(DataPlain.AnimationDataVertexCorrection, frame, KeyFrame::ValueQuadrilateral()).Coordinate;
    return pose;
}

// The view points into the shared list of texts, so it must not outlive the tracks. A negative
// number gives an empty view.
std::string_view AnimationData::UserDataAt(int frame) const {
    const int number = at(AnimationDataUser, frame, -1);
    return number < 0 ? std::string_view() : ArrayDataBodyUser->at(number);
}
