#include "engine/io/files.hpp"
#include "engine/sound/audio_clip.hpp"
#include "support/shipped.hpp"
#include <gtest/gtest.h>

using namespace engine;

TEST(SoundKit, RendersAnewWhatIsWrittenAnew) {
    Shipped copy; // for its folder
    const std::string sounds = copy.root + "/content/sounds/", ogg = sounds + "ogg/";
    files::makeFolder(sounds), files::makeFolder(copy.root + "/tools");
    for (std::string tools : {"/tools/sound", "/tools/content"}) copyFolder(SOURCE_DIR + tools, copy.root + tools);
    /// As the build does, with these texts. It gives the ids that were rendered.
    auto build = [&](const std::string& band, const std::string& effects) {
        files::write(sounds + "band.txt", band), files::write(sounds + "some.fx", effects);
        const std::string call =
            "cd " + copy.root + "/tools/content && /usr/bin/python3 -B -c 'import sounds; " +
            "sounds.rendered(sounds.score.SOUNDS / \"ogg\")' >../../log && cut -f1 ../../log >../../ids";
        EXPECT_EQ(std::system(call.c_str()), 0);
        return files::read(copy.root + "/ids");
    };
    const std::string bell = "= SE_BELL -19\n0+.2 marimba 1 5\n", drop = "= SE_DROP -19\n0+.2 drop 240>80\n";

    EXPECT_EQ(build("marimba 0:12 C5\n", bell + drop), "SE_BELL\nSE_DROP\n");
    EXPECT_EQ(build("marimba 0:12 C5\n", "# A note changes nothing.\n" + bell + drop), "");
    const std::string before = files::read(ogg + "SE_BELL.ogg");
    EXPECT_EQ(build("marimba 0:12 C4\n", bell + drop), "SE_BELL\n");
    EXPECT_FALSE(files::read(ogg + "SE_BELL.ogg") == before);
    EXPECT_EQ(build("marimba 0:12 C4\n", drop + "0+.1 drop 900>300\n"), "SE_DROP\n");
    EXPECT_EQ(files::list(ogg), (std::vector<std::string>{"SE_DROP.ogg", "sounds.tsv"}));
    const std::string tool = copy.root + "/tools/sound/sound.py";
    files::write(tool, files::read(tool) + "# changed\n");
    EXPECT_EQ(build("marimba 0:12 C4\n", drop + "0+.1 drop 900>300\n"), "SE_DROP\n");
}

TEST(SoundKit, MusicGoesOnWhereItBeginsAgain) {
    for (std::string tune : {"BGM_TALK_CALM", "BGM_MYSTERY"}) {
        auto samples = AudioClip::load(SOURCE_DIR "/content/sounds/ogg/" + tune + ".ogg")->decoded().samples;
        for (int side : {0, 1}) EXPECT_NEAR(samples[side], samples[samples.size() - 2 + side], 0.05) << tune;
    }
}
