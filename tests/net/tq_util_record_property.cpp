#include "net/preferences/tq_util_record_property.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "support/logged.hpp"
#include "support/started.hpp"
#include <gtest/gtest.h>
#include <sys/wait.h>

using Recorder = TQUtil_DataRecorder;

TEST(TQUtil_DataRecorder, ValuesComeBackAsTheyWere) {
    Shipped shipped;
    Recorder::saveStringData("text", "ふみ");
    Recorder::saveIntegerData("int", -42);
    Recorder::saveBooleanData("bool", true);
    Recorder::saveFloatData("float", 0.1f);
    Recorder::saveDoubleData("double", 1e-300);
    Recorder::saveByteArrayData("bytes", {1, 0, 255});
    EXPECT_EQ(Recorder::loadStringData("text"), "ふみ");
    EXPECT_EQ(Recorder::loadIntegerData("int"), -42);
    EXPECT_TRUE(Recorder::loadBooleanData("bool"));
    EXPECT_EQ(Recorder::loadFloatData("float"), 0.1f);
    EXPECT_EQ(Recorder::loadDoubleData("double"), 1e-300);
    EXPECT_EQ(Recorder::loadByteArrayData("bytes"), (Recorder::Bytes{1, 0, 255}));
    EXPECT_EQ(PrefsWrapper::GetString("text"), TQEncrypt::EncryptRJ256("ふみ"));

    Logged log;
    PrefsWrapper::SetString("broken", "this is no Base64");
    Recorder::saveByteArrayData("noise", {0xc3, 0xff, 0x80}); // as under another key
    for (auto key : {"missing", "broken", "noise"}) {
        EXPECT_EQ(Recorder::find<std::string>(key), std::nullopt);
        EXPECT_EQ(Recorder::loadStringData(key), "");
        EXPECT_EQ(Recorder::loadIntegerData(key), 0);
        EXPECT_FALSE(Recorder::loadBooleanData(key));
    }
    EXPECT_EQ(Recorder::loadIntegerData("text"), 0);
    EXPECT_EQ(log.count("SHARED_KEY"), 1) << "one line, not one for each of a player's values";
}

TEST(TQUtil_DataRecorder, WhatIsWrittenUnderAWrongKeyHarmsNothingThatTheRightOneReads) {
    Shipped shipped;
    Logged log;
    auto& key = Secrets::Instance()->SHARED_KEY;
    const std::string right = key, wrong = std::string(right.rbegin(), right.rend());
    Recorder::saveStringData("TUTORIAL_STEP", "990");
    Recorder::saveIntegerData("volume", 30);

    key = wrong;
    EXPECT_EQ(Recorder::loadStringData("TUTORIAL_STEP"), "");
    for (auto step : {"10", "20", ""}) Recorder::saveStringData("TUTORIAL_STEP", step);
    Recorder::saveIntegerData("volume", 50);
    EXPECT_EQ(Recorder::loadIntegerData("volume"), 50);

    key = right;
    EXPECT_EQ(Recorder::loadStringData("TUTORIAL_STEP"), "990");
    EXPECT_EQ(Recorder::loadIntegerData("volume"), 30);
    Recorder::saveStringData("TUTORIAL_STEP", ""); // he deletes his account
    Recorder::saveIntegerData("volume", 40);
    EXPECT_EQ(Recorder::find<std::string>("TUTORIAL_STEP"), "");
    EXPECT_EQ(Recorder::loadIntegerData("volume"), 40);
}

/// The recorder is ready once in a process, so one test tells the whole story.
TEST(TQUtil_RecordProperty, LivesFromTheFirstStartOn) {
    Started client;
    {
        engine::Database db(client.root + "/content/streaming/userdata");
        for (auto key : {"old", "known"})
            db.run("INSERT INTO RECORD_TBL VALUES (?, ?)", {key, TQEncrypt::EncryptRJ256("of an old version")});
    }
    // A start that can't read the old records leaves them to the next one.
    const pid_t unlucky = fork();
    if (!unlucky) {
        client.open();
        TQDBManager::Instance().Close("userdata");
        TQUtil_RecordStringProperty("old", "");
        _exit(Recorder::IsInit() ? 0 : 1);
    }
    int status = 1;
    waitpid(unlucky, &status, 0);
    ASSERT_EQ(status, 0);

    TQUtil_RecordStringProperty fresh("fresh", "0"), known("known", "initial"), old("old", "");
    TQUtil_RecordIntegerProperty broken("broken", 7);
    fresh = "set before";
    known = "set before";
    PrefsWrapper::SetString("known", TQEncrypt::EncryptRJ256("stored"));
    PrefsWrapper::SetString("broken", "not Base64");
    EXPECT_FALSE(Recorder::IsInit());
    EXPECT_FALSE(PrefsWrapper::HasKey("fresh"));

    client.open();
    ASSERT_TRUE(Recorder::IsInit());
    EXPECT_EQ(fresh.get(), "set before");
    EXPECT_EQ(Recorder::loadStringData("fresh"), "set before");
    EXPECT_EQ(known.get(), "stored") << "what is stored goes before what was set too early, and before old records";
    EXPECT_EQ(old.get(), "of an old version");
    EXPECT_EQ(broken.get(), 7);
    EXPECT_EQ(PrefsWrapper::GetString("broken"), "not Base64") << "it may be readable again with the right key";

    known = "new";
    EXPECT_EQ(Recorder::loadStringData("known"), "new");
    broken = 8;
    EXPECT_EQ(Recorder::loadIntegerData("broken"), 8);
    EXPECT_EQ(TQUtil_RecordStringProperty("known", "initial").get(), "new") << "a later record loads at once";
}
