/*
 * Writes small XML files and parses them into a struct that lists its own fields.
 */
#include "core/util/tq_xml_parser.hpp"
#include "support/logged.hpp"
#include "support/shipped.hpp"
#include <gtest/gtest.h>

struct Squad {
    std::string name;
    int cost = 0;
    std::vector<int> units;
    static void describe(Describe<Squad> d) {
        d.field("name", &Squad::name).field("cost", &Squad::cost).field("units", &Squad::units);
    }
};

TEST(TQXMLParser, ReadsAStructOrSaysThatItCant) {
    Shipped shipped;
    Logged log;
    const std::string path = shipped.root + "/squad.xml";
    // cost comes as an attribute and name as an element; both reach the field of that name.
    engine::files::write(path,
                         R"(<Squad cost="7"><name>灯 &amp; 影</name><units><int>3</int><int>5</int></units></Squad>)");
    const auto squad = TQXMLParser::parseXML<Squad>(path);
    ASSERT_TRUE(squad);
    EXPECT_EQ(std::tie(squad->name, squad->cost, squad->units), std::tuple("灯 & 影", 7, std::vector{3, 5}));

    for (auto text : {"<Squad><name></Squad>", "<Squad cost='much'/>"}) {
        engine::files::write(path, text);
        EXPECT_FALSE(TQXMLParser::parseXML<Squad>(path)) << text;
    }
    // One line for each of the two bad texts, so the good file logged no failure.
    EXPECT_EQ(log.count("パースに失敗しました : " + path), 2);
}
