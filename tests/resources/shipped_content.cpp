#include "engine/io/database.hpp"
#include "engine/io/files.hpp"
#include <filesystem>
#include <gtest/gtest.h>
#include <map>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>
#include <sstream>

// What the build made of content/, as the client will read it.

namespace {

const std::string content = BUILD_DIR "/content";

struct Row {
    std::string name, path, pack;
    int kind;
};

std::map<std::string, Row> resources() {
    std::map<std::string, Row> all;
    engine::Database table(content + "/streaming/main_resource_info");
    table.run("SELECT RES_ID, RESOURCE_NAME, RESOURCE_PATH, PACK_NAME, PACK_TYPE FROM RES_ID_INFO_MST", {},
              [&](auto& row) { all[row.text(0)] = {row.text(1), row.text(2), row.text(3), std::stoi(row.text(4))}; });
    return all;
}

std::string upper(std::string text) {
    for (char& c : text) c = char(std::toupper(c));
    return text;
}

/// The ids that the code names whole. Those that it only begins are built from tables.
std::set<std::string> idsInCode() {
    std::set<std::string> ids;
    const std::regex id("\"(RES_ID_\\w*[^\\W_])\"(?!\\s*\\+)");
    for (auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src")) {
        if (!file.is_regular_file()) continue;
        std::istringstream lines(engine::files::read(file.path()));
        for (std::string line; std::getline(lines, line);) {
            line.resize(std::min(line.find("//"), line.size()));
            for (std::sregex_iterator found(line.begin(), line.end(), id), end; found != end; ++found)
                ids.insert(upper((*found)[1]));
        }
    }
    return ids;
}

} // namespace

TEST(ShippedContent, HasEveryIdThatTheCodeNames) {
    auto all = resources();
    auto named = idsInCode();
    ASSERT_FALSE(named.empty());
    named.erase("RES_ID_INFO_MST"); // the table itself
    named.erase("RES_ID_I");        // what all pictures' ids begin with
    for (auto& id : named) EXPECT_TRUE(all.contains(id)) << id << " is named in src/ and has no row";
}

TEST(ShippedContent, HasEveryIdThatTheCodeBuildsFromTables) {
    auto all = resources();
    auto world = nlohmann::json::parse(engine::files::read(content + "/server/world.json"));
    auto has = [&](const std::string& id) { EXPECT_TRUE(all.contains(upper("RES_ID_" + id))) << id; };
    for (auto& unit : world["units"]) {
        const std::string path = unit["FILE_PATH"];
        for (auto picture : {"_ICON", "_SPDICON", "_FULL", "_DETAIL", "_CUTIN", "_TEX", "_UV"})
            has("I" + path + picture);
        has("ENGINE_SPRITE_I" + path + "_ICON");
    }
    const std::regex voice("RES_ID_SE_VOICE_(I.*)_01"); // heroes have one, in each of their skins
    for (auto& [id, row] : all)
        if (std::smatch hero; std::regex_match(id, hero, voice)) has(hero.str(1) + "_SELICON");
    for (auto& item : world["battle"]["fieldInfo"]["FIELD_ITEM_LIST"]) {
        const std::string path = item["FILE_PATH"];
        has("I" + path + "_ICON");
        has("ENGINE_SPRITE_I" + path + "_ICON");
    }
}

TEST(ShippedContent, HasNoStandInAndNothingThatTheToolPlacedOrWorded) {
    EXPECT_EQ(engine::files::read(content + "/drafts.txt"), "");
}

TEST(ShippedContent, LeadsFromEveryRowToSomething) {
    auto all = resources();
    std::map<std::string, std::string> atlases;
    for (auto& [id, row] : all) {
        if (row.pack.empty()) {
            EXPECT_TRUE(engine::files::exists(content + "/resources/" + row.path)) << id;
            continue;
        }
        auto atlas = all.find("RES_ID_" + row.pack);
        ASSERT_NE(atlas, all.end()) << id;
        auto& table = atlases[atlas->second.path];
        if (table.empty()) table = engine::files::read(content + "/resources/" + atlas->second.path);
        EXPECT_NE(table.find("\n" + row.name + " "), table.npos) << id;
    }
}
