#include "support/started.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"

COMPONENT(TestSystem)

Started::Started() {
    TQDBSettings::Reload();
    TQGameSettings::Instance()->dbEncrypt = false; // these lie open
    system = world.root().create("AppManager")->add<TestSystem>();
    system->object()->add<TQResourceManager>();
    auto make = [this](const char* name, auto... tables) {
        engine::Database db(root + "/content/streaming/" + name, {}, true);
        db.run("PRAGMA synchronous = OFF");
        (db.run(std::string("CREATE TABLE ") + tables), ...);
    };
    make("main_resource_info",
         "RES_ID_INFO_MST (RES_ID,RESOURCE_NAME,RESOURCE_PATH,BUNDLE_NAME,IS_FORCE_BUNDLE,PACK_NAME,PACK_TYPE)",
         "BUNDLE_INFO_MST (BUNDLE_NAME,BUNDLE_ID,PARENT_BUNDLE,SUB_FOLDER,IS_PRELOAD,LOAD_MODE)");
    make("applidata", "TALK_CHARA_INFO_MASTER (ID)", "SKILL_ERROR_STATUS_MST (ID)", "TEST_SKILL_EFFECT_MASTER (ID)",
         "TEST_SKILL_TARGET_MST (ID)");
    make("userdata", "RECORD_TBL (RECORD_KEY,RECORD_VALUE)",
         "PARTY_MST_TBL (ID,NAME,GUARDIANID,CHRACTER_1,CHRACTER_2,CHRACTER_3,CHRACTER_4,CHRACTER_5)");
    make("watched_battle_id", "WATCHED_BATTLE_TBL (BATTLE_ID)");
}

void Started::row(const std::vector<std::string>& values) {
    engine::Database db(root + "/content/streaming/main_resource_info");
    db.run("PRAGMA synchronous = OFF");
    TQDBQueryExtensions::Insert(db, "RES_ID_INFO_MST", TQDataParser_ResIDInfo::Instance().Columns(), values, false);
}

void Started::ship(const std::string& file, std::string_view bytes) {
    const std::string path = root + "/content/resources/" + file;
    engine::files::makeFolder(engine::files::folderOf(path));
    engine::files::write(path, bytes);
    const std::string name = std::filesystem::path(file).stem();
    row({TQResourceManager::GetResIDAtResName(name), name, file, "", "0", "", "0"});
}

void Started::open() {
    bool done = false;
    TQDBManager::Instance().ConnectAllDB(system, "1", [&] { done = true; });
    if (!stepUntil([&] { return done; })) throw std::runtime_error("the databases don't open");
    system->ready();
}
