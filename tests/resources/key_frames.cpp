/*
 * Checks how pose data is packed and how a figure's text becomes such data. Values that last are
 * kept as runs, values that recur once in a table with keys, and both have to give back what went
 * in. A figure is read from text and then asked frame by frame for pose, picture and word.
 */
#include "resources/minis/figure_data.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::FieldsAre;

TEST(KeyFrames, RunsHoldEachValueAsLongAsItLasts) {
    using Pair = Vector2ValueLengthPair;
    // b differs from a by about a millionth, so a comparison with a tolerance would make one run
    // of all four values.
    const Vec2 a{1, 2}, b{1, 2.000001f};
    const std::vector<Vec2> values{a, a, b, a};
    const auto pairs = Pair::convertFromValueArray(values);
    EXPECT_THAT(pairs, ElementsAre(FieldsAre(a, 2), FieldsAre(b, 1), FieldsAre(a, 1)));
    EXPECT_EQ(Pair::revertToValueArray(pairs), values);
    // The runs of 2, 1 and 1 cover the indices 0 to 1, 2 and 3, so 4 is the first that finds
    // nothing.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(Pair::searchFromArrayIndex(pairs, i)->value, values[i]) << i;
    EXPECT_FALSE(Pair::searchFromArrayIndex(pairs, 4));
    EXPECT_TRUE(Pair::convertFromValueArray({}).empty());
}

TEST(KeyFrames, ATableHoldsEachValueOnce) {
    using Cells = SerializeLZSSKeyFrameValueCellDataArray;
    const KeyFrame::ValueCell::Data a{0, {1, 2, 3, 4}, {0, 0}, {8, 8}, "arm"};
    auto named = a, moved = a, same = a;
    // -0.f equals 0.f, so same shares the key of a, while 1e-9f makes another cell.
    named.name = "leg", moved.Pivot.y = 1e-9f, same.Pivot.x = -0.f;
    auto cells = Cells::convert({a, same, named, a, moved});
    EXPECT_THAT(cells.keyArray, ElementsAre(0, 0, 1, 0, 2));
    EXPECT_EQ(cells.serializeTable.list.size(), 3);
    EXPECT_EQ(cells.searchFromArrayIndex(2).name, "leg");
    EXPECT_EQ(Cells::convert({}).Length(), 0);

    // Key 7 points past the three cells. Looking it up throws like an index outside the five keys,
    // while toArray leaves it out and gives four.
    cells.keyArray[1] = 7;
    for (int index : {-1, 1, 5}) EXPECT_THROW(cells.searchFromArrayIndex(index), std::out_of_range) << index;
    EXPECT_EQ(cells.toArray().size(), 4);

    // The same numbers in another list are another mesh.
    EXPECT_THAT(SerializeLZSSMeshAliesArray::convert({{{}, {}, {{1, 2}}, {}}, {{}, {}, {}, {{1, 2}}}}).keyArray,
                ElementsAre(0, 1));
}

TEST(FigureData, GivesEachFrameWhatItsMotionSays) {
    const auto figure = FigureData::read(R"(
sheet doll 64,32
cell open 0,0,10,20
cell shut 10,0,10,4
joint hip - 0,-70
part eye hip 5,5 open add
  eye rotation 0:12
motion idl 4
  hip position 0:0,0 2:8,0:linear again
  eye cell 0:open 2:shut 3:none
motion wink like idl
  eye rotation 0:0 3:90
  eye flags 0:flipX 1:hide
  eye say 2:hello)",
                                         "x.figure");
    // Frames are numbered on through the motions: idl has 0 to 3, so wink has 4 to 7.
    EXPECT_THAT(figure.motions, ElementsAre(FieldsAre("idl", 0, 3, 30), FieldsAre("wink", 4, 7, 30)));
    auto &hip = figure.parts[0].data, &eye = figure.parts[1].data;
    struct {
        float x, rotation, height; // 0: no picture
        std::string_view said;
    } frames[] = {{0, 12, 20, ""}, {4, 12, 20, ""},   {0, 12, 4, ""},         {4, 12, 0, ""},
                  {0, 0, 20, ""},  {4, 22.5f, 0, ""}, {0, 67.5f, 0, "hello"}, {4, 90, 0, ""}};
    // The hip goes evenly to 8 at frame 2 and starts over there: 0, 4, 0, 4, which wink takes over
    // from idl. A turn without linear eases in and out: after a third of the way (1 - cos 60°) / 2
    // = 0.25 of 90 is 22.5. A word belongs to its one frame, while hide lasts.
    for (int i = 0; auto& frame : frames) {
        SCOPED_TRACE(i);
        EXPECT_EQ(hip.PoseAt(i).position, (Vec2{frame.x, -70}));
        EXPECT_NEAR(eye.PoseAt(i).rotation, frame.rotation, 0.01);
        EXPECT_EQ(eye.PoseAt(i).pixels.height, frame.height);
        EXPECT_EQ(eye.UserDataAt(i++), frame.said);
    }
    EXPECT_EQ(eye.PoseAt(4).mirror, (Vec2{-1, 1}));
    EXPECT_EQ(eye.AnimationDataPosition->size(), 1) << "what stands still is one run";
}

TEST(FigureData, NamesTheLineThatItCantRead) {
    for (std::string line : {"joint arm arm 0,0", "joint hip - 0,0", "part arm hip 0,0 nowhere", "cell arm 0,0,1,1",
                             "motion win 0", "motion win like dance", "leg rotation 0:1", "hip colour 0:1",
                             "hip alpha 0:half", "hip flags 0:flop", "hip alpha 0:1 again", "again"})
        EXPECT_THAT([&] { FigureData::read("joint hip - 0,0\n" + line, "x.figure"); },
                    testing::ThrowsMessage<std::runtime_error>("x.figure:2: can't read '" + line + "'"));
}
