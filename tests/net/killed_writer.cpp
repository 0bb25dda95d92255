#include "core/cipher/digest.hpp"
#include "net/database/tq_data_parsers.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"
#include "resources/loading/text_asset.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "support/started.hpp"
#include <atomic>
#include <csignal>
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>

namespace {

/// What a client tells the test before it is killed.
struct Told {
    std::atomic<bool> started;
    std::atomic<int> preference, row; ///< the last number that was written for good
    char fault[200];
};

/// A client that begins to write as soon as it has started, and never stops.
class Writer {
public:
    Writer(Started& client, Told& told, std::string package) : _client(client), _told(told), _package(package) {}

    [[noreturn]] void run() {
        try {
            start();
            _told.started = true;
            for (int i = std::max(_told.preference, _told.row) + 1;; ++i) write(i);
        } catch (const std::exception& e) {
            std::snprintf(_told.fault, sizeof _told.fault, "%s", e.what());
        }
        _exit(1);
    }

private:
    void start() {
        _client.open();
        mustReach(TQUtil_DataRecorder::loadIntegerData("number"), _told.preference, "a preference is lost");
        mustReach(row(), _told.row, "a row is lost");
        loadPackage(0), loadPackage(1);
    }
    /// What was being written when the client died may have arrived or not.
    static void mustReach(int found, int told, const char* fault) {
        if (found < told) throw std::runtime_error(fault);
    }

    void write(int i) {
        TQUtil_DataRecorder::saveIntegerData("number", i);
        _told.preference = i;
        TQParsedInfo_RecordInfo number;
        number._key = "number", number._value = std::to_string(i);
        row() ? number.Update("RECORD_KEY") : number.Insert(false);
        _told.row = i;
        TQDBManager::Instance().DeleteCopyDB("applidata");
        _client.open();
        loadPackage(i % 2); // which takes the other version's place
    }
    static int row() {
        auto found = TQDataParser_RecordInfo::Instance().Parse("RECORD_KEY", "number");
        return found ? std::stoi(found->_value) : 0;
    }

    void loadPackage(int version) {
        const std::string path = _package + std::to_string(version);
        auto& loader = TQAssetBundleLoader::Instance();
        bool loaded = false;
        loader.countUpRequest("package");
        loader
            .loadBundle("file://" + path, "package", TQAssetBundleLoader::BundleLoadMode::CacheOrDownload,
                        digest::sha256(engine::files::read(path)))
            .subscribe(_client.system,
                       [&](auto& b) { loaded = b->LoadAsset("Words").template as<TextAsset>() != nullptr; });
        if (!_client.stepUntil([&] { return loaded; })) throw std::runtime_error("a package doesn't load");
        loader.countDownRequest("package");
        _client.world.step(0.1);
    }

    Started& _client;
    Told& _told;
    std::string _package;
};

} // namespace

/// As often as KILLS says.
TEST(KilledWriter, StartsAgainAndHasLostNothing) {
    Started client;
    const std::string package = client.root + "/content/package";
    for (auto version : {"0", "1"}) {
        engine::Database db(package + version, {}, true);
        db.run("CREATE TABLE sqlar(name TEXT PRIMARY KEY, mode INT, mtime INT, sz INT, data BLOB)");
        db.run("INSERT INTO sqlar VALUES ('Words.txt', 33188, 0, 100000, ?)", {std::string(100000, *version)});
    }
    auto& told =
        *static_cast<Told*>(mmap(nullptr, sizeof(Told), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));

    const char* kills = std::getenv("KILLS");
    for (int left = kills ? std::atoi(kills) : 20; left > 0; --left) {
        told.started = false;
        const pid_t child = fork();
        if (!child) Writer(client, told, package).run();
        while (!told.started && !told.fault[0]) usleep(200);
        usleep(useconds_t(rand() % 40000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        ASSERT_STREQ(told.fault, "") << left << " kills before the end";
    }
    EXPECT_GT(told.preference, 0);
    EXPECT_GT(told.row, 0);
    munmap(&told, sizeof told);
}
