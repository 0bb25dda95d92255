#include "engine/io/archive.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/files.hpp"
#include "engine/io/preferences.hpp"
#include "engine/io/random.hpp"
#include "engine/log.hpp"
#include <algorithm>
#include <cmath>
#include <gmock/gmock.h>
#include <set>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zlib.h>

using namespace engine;

namespace {

struct Storage : testing::Test {
    Storage() { files::remove(folder), files::makeFolder(folder); }
    ~Storage() override { files::remove(folder); }
    std::string folder = testing::TempDir() + "storage_test." + std::to_string(getpid());
};

TEST_F(Storage, AWriteIsWholeOrNone) {
    std::string path = folder + "/save", old(100'000, 'a');
    files::write(path, old);
    // A process that may write no more than half of the file.
    if (pid_t child = fork(); !child) {
        signal(SIGXFSZ, SIG_IGN);
        rlimit half{50'000, 50'000};
        setrlimit(RLIMIT_FSIZE, &half);
        try {
            files::write(path, std::string(100'000, 'b'));
            _exit(1);
        } catch (const FileError&) {
            _exit(0);
        }
    } else {
        int result = -1;
        waitpid(child, &result, 0);
        EXPECT_EQ(result, 0) << "the write that was cut must throw";
    }
    EXPECT_EQ(files::read(path), old);
    EXPECT_EQ(files::list(folder), std::vector<std::string>{"save"});
}

TEST_F(Storage, FaultsAreToldApart) {
    files::write(folder + "/file", "x");
    struct {
        const char* what;
        std::string path;
        FileError::Kind kind;
    } cases[] = {
        {"no folder", folder + "/none/file", FileError::Missing},
        {"a file as folder", folder + "/file/file", FileError::Missing},
        {"a long name", folder + "/" + std::string(300, 'n'), FileError::TooLong},
        {"no name", "", FileError::Invalid},
        {"a zero in the name", folder + std::string("/a\0b", 4), FileError::Invalid},
        {"a folder", folder, FileError::Invalid},
    };
    for (auto& c : cases) {
        try {
            files::write(c.path, "y");
            ADD_FAILURE() << c.what;
        } catch (const FileError& e) {
            EXPECT_EQ(e.kind, c.kind) << c.what << ": " << e.what();
        }
    }
    EXPECT_EQ(files::list(folder), std::vector<std::string>{"file"});
    EXPECT_THROW(files::read(folder + "/none"), FileError);
    EXPECT_THROW(files::read(folder), FileError);
}

TEST_F(Storage, FoldersGoWithAllTheyHold) {
    files::makeFolder(folder + "/a/b/c");
    files::write(folder + "/a/b/c/file", "x");
    files::remove(folder + "/a");
    files::remove(folder + "/a");
    EXPECT_FALSE(files::exists(folder + "/a"));
    EXPECT_TRUE(files::list(folder + "/a").empty());
}

TEST_F(Storage, AnArchiveIsAFolderToRead) {
    const std::string path = folder + "/many", text(5000, 'x');
    {
        std::string packed(compressBound(text.size()), 0);
        uLongf size = packed.size();
        compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(text.data()),
                 text.size());
        packed.resize(size);
        Database file(path, {}, true);
        file.run("CREATE TABLE sqlar(name TEXT PRIMARY KEY, mode INT, mtime INT, sz INT, data BLOB)");
        auto add = [&](const std::string& name, std::size_t size, const std::string& data) {
            file.run("INSERT INTO sqlar VALUES (?, 33188, 0, ?, CAST(? AS BLOB))", {name, std::to_string(size), data});
        };
        add("plain", 3, std::string("\0a\xff", 3)), add("packed", text.size(), packed);
        add("cut", text.size(), packed.substr(0, packed.size() / 2)), add("bomb", 4'000'000'000, packed);
    }
    auto readAll = [&] {
        EXPECT_EQ(files::read(path + "/plain"), std::string("\0a\xff", 3));
        EXPECT_EQ(files::read(path + "/packed"), text);
        for (auto name : {"/cut", "/bomb", "/missing"}) EXPECT_ANY_THROW(files::read(path + name)) << name;
    };
    {
        Archive open(path);
        EXPECT_TRUE(files::exists(path + "/plain"));
        EXPECT_FALSE(files::exists(path + "/missing"));
        readAll();
    }
    readAll(); // a picture that was lost on its way to the card may need its file again

    std::string bytes = files::read(path);
    std::fill_n(bytes.begin() + 4096, 4096, 'x'); // the list of names stands behind
    files::write(path, bytes);
    EXPECT_THAT([&] { Archive(path).read("plain"); },
                testing::ThrowsMessage<DatabaseError>(testing::StartsWith(path + "/plain: ")));

    files::write(folder + "/none", "no archive");
    EXPECT_THROW(Archive(folder + "/none"), DatabaseError);
}

TEST_F(Storage, PreferencesLastFromFlushToFlush) {
    std::string path = folder + "/new/preferences";
    Preferences p(path);
    p.set("VERSION", 3);
    p.set("bytes", std::string("\xff\0z", 3));
    p.set("gone", 1);
    p.flush();
    p.set("VERSION", 4);
    p.remove("gone");

    Preferences old(path);
    EXPECT_EQ(old.number("VERSION"), 3);
    EXPECT_TRUE(old.has("gone"));
    p.flush();
    Preferences later(path);
    EXPECT_EQ(later.number("VERSION"), 4);
    EXPECT_EQ(later.text("bytes"), std::string("\xff\0z", 3));
    EXPECT_EQ(later.text("VERSION", "no text"), "no text");
    EXPECT_FALSE(later.has("gone"));
}

TEST_F(Storage, PreferencesThatAreDamagedOrHalfWrittenAreAsTheyWereBeforeTheLastChange) {
    static std::string logged;
    auto sink = std::exchange(logSink, [](std::string_view line) { logged += line; });
    const std::string path = folder + "/preferences", former = path + ".former";
    Preferences sound(path);
    for (int change : {1, 2}) sound.set("a", change), sound.flush();

    const std::string deep(200'000, '\x91'); // lists in one another, each of which would take some of the stack
    for (std::string broken : {"", "\x81", "[1]", "\x93\x01\x02\x03",
                               "\x81\xa1"
                               "a\xc0",
                               deep.c_str()}) {
        files::write(path, broken);
        Preferences p(path);
        EXPECT_EQ(p.number("a"), 1);
        EXPECT_EQ(files::read(path + ".broken"), broken);
        EXPECT_NE(std::exchange(logged, {}), "");
        p.flush();
        EXPECT_EQ(Preferences(path).number("a"), 1);
    }
    files::remove(path);
    EXPECT_EQ(Preferences(path).number("a"), 1) << "killed just before the new file took its place";

    files::makeFolder(path + ".next/no room");
    sound.set("a", 3);
    EXPECT_THROW(sound.flush(), FileError);
    EXPECT_EQ(Preferences(path).number("a"), 1);

    for (auto& both : {path, former}) files::write(both, "damaged");
    EXPECT_FALSE(Preferences(path).has("a"));
    logSink = sink;

    files::makeFolder(folder + "/unreadable");
    EXPECT_THROW(Preferences(folder + "/unreadable"), FileError);
    EXPECT_TRUE(files::exists(folder + "/unreadable")) << "it may be sound";
}

TEST_F(Storage, NoBitThatFlipsInThePreferencesCostsAnAccount) {
    const std::string path = folder + "/preferences";
    files::write(path, "\x81\xa7USER_ID\xa8"
                       "10000001"); // as older versions wrote it
    Preferences p(path);
    for (int change : {1, 2}) p.set("change", change), p.flush();
    const std::string whole = files::read(path);
    const auto sink = std::exchange(logSink, [](std::string_view) {});
    for (std::size_t bit = 0; bit < whole.size() * 8; ++bit) {
        std::string flipped = whole;
        flipped[bit / 8] ^= char(1 << bit % 8);
        files::write(path, flipped);
        EXPECT_EQ(Preferences(path).text("USER_ID"), "10000001") << "bit " << bit;
    }
    logSink = sink;
}

TEST(Clock, DatesGoBothWays) {
    setenv("TZ", "JST-9", 1), tzset();
    double leap = Date{2028, 2, 29, 23, 59, 58}.utcTime();
    EXPECT_EQ(leap, 1835481598);
    Date here = localDate(leap + 2);
    EXPECT_EQ(std::make_tuple(here.year, here.month, here.day, here.hour, here.minute, here.weekday),
              std::make_tuple(2028, 3, 1, 9, 0, 3));
    EXPECT_EQ(here.localTime(), leap + 2);
    EXPECT_EQ(utcDate(-1).year, 1969);
    EXPECT_EQ((Date{9999, 12, 31, 23, 59, 59}.utcTime()), 253402300799);
    unsetenv("TZ"), tzset();
}

TEST(Clock, DatesAreReadAndWritten) {
    for (auto [text, as] : {std::pair{"2028-02-29 03:04:05", "2028/02/29 03:04:05 2月29日"},
                            {"9999/12/31 23:59", "9999/12/31 23:59:00 12月31日"},
                            {"2026/1/2", "2026/01/02 00:00:00 1月2日"},
                            {"2026-02-29", "none"},
                            {"2026-01-02 24:00:00", "none"},
                            {"2026-01-02 03", "none"},
                            {"2026-01-02 03:04:05:", "none"},
                            {"2026-01", "none"},
                            {"", "none"}}) {
        auto date = Date::read(text);
        EXPECT_EQ(date ? date->text("yyyy/MM/dd HH:mm:ss M月d日") : "none", as) << text;
    }
}

TEST(Random, NoiseRollsWithoutAJump) {
    float low = 1, high = 0, steepest = 0;
    for (float t = -50; t < 50; t += 0.01f) {
        const float here = noise(t, t * 0.37f);
        low = std::min(low, here), high = std::max(high, here);
        steepest = std::max(steepest, std::abs(noise(t + 0.01f, t * 0.37f + 0.01f) - here));
    }
    EXPECT_TRUE(low >= 0 && low < 0.25f && high > 0.75f && high <= 1) << low << " to " << high;
    EXPECT_LT(steepest, 0.03f);
}

TEST(Random, KeepsItsRange) {
    seedRandom(1);
    std::set<int> drawn;
    for (int i = 0; i < 300; ++i) {
        drawn.insert(randomInt(-1, 3));
        float f = randomFloat(2, 3);
        EXPECT_TRUE(f >= 2 && f < 3);
    }
    EXPECT_EQ(drawn, (std::set{-1, 0, 1, 2}));
    EXPECT_EQ(randomInt(5, 5), 5);
    std::string a = newGuid(), b = newGuid();
    EXPECT_EQ(a.size(), 36u);
    EXPECT_EQ(a[14], '4');
    EXPECT_NE(a, b);
}

} // namespace
