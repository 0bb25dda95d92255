#include "net/api/api_answer.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/records/all.hpp"
#include "engine/io/gzip.hpp"
#include "net/api/data_binder.hpp"
#include "net/api/message_pack.hpp"
#include "net/causes.hpp"
#include "support/logged.hpp"
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>
#include <random>

using testing::AllOf, testing::HasSubstr, testing::Not;
using Unit = API_common::charaInfo;
static constexpr std::uint8_t key = 0x5a;

static engine::WebReply reply(std::string kind, std::string body, engine::WebFields more = {}) {
    engine::WebReply r;
    r.status = 200, r.body = std::move(body), r.headers = std::move(more);
    r.headers.emplace_back("CONTENT-TYPE", std::move(kind));
    return r;
}
static std::string packed(const Json& tree) {
    auto bytes = Json::to_msgpack(tree);
    return {bytes.begin(), bytes.end()};
}
static std::string mixed(std::string bytes) { return TQEncrypt::xorConvert(std::move(bytes), key); }

TEST(APIAnswer, ReadsAllForms) {
    const Json tree = {{"header", {{"authFlg", 1}, {"DBVer", "7"}}},
                       {"result", {{"LEVEL", 12}, {"ITEM_NAME", "影丸"}}}};
    const std::string tqproto = "application/x-tq_proto_v1";
    const engine::WebReply all[] = {
        reply("application/json", tree.dump()),
        reply("application/x-msgpack", packed(tree)),
        reply(tqproto, packed(tree)),
        reply(tqproto, mixed(packed(tree)), {{"X-TQ-ENCRYPT", "1"}}),
        reply(tqproto, engine::gzip(packed(tree)), {{"X-TQ-CMP", "1"}}),
        reply(tqproto, mixed(engine::gzip(packed(tree))), {{"X-TQ-CMP", "1"}, {"X-TQ-ENCRYPT", "1"}}),
        reply(tqproto, packed(tree), {{"X-TQ-ENCRYPT", "true"}}),
    };
    for (auto& r : all) {
        auto answer = readAnswer(r, Unit::fields(), key);
        ASSERT_EQ(answer.code(), API_ERROR_CODE::NO_ERROR);
        EXPECT_EQ(answer.header.DBVer, "7");
        auto unit = std::static_pointer_cast<Unit>(answer.result);
        EXPECT_EQ(unit->LEVEL, 12);
        EXPECT_EQ(unit->ITEM_NAME, "影丸");
    }
}

TEST(APIAnswer, MessagePackMayHaveKeysAndTextsOfAnyKind) {
    // {1: nil, bin "LEVEL": 5, "ITEM_NAME": bin "\xff!", "ITEM_DETAIL": ext, "COST": 2.5}
    using namespace std::string_literals;
    const auto body = "\x85\x01\xc0\xc4\x05LEVEL\x05\xa9ITEM_NAME\xc4\x02\xff!\xabITEM_DETAIL\xd4\x01x"
                      "\xa4"
                      "COST\xca\x40\x20\x00\x00"s;
    EXPECT_EQ(readMessagePack(body).dump(), R"({"1":null,"LEVEL":5,"ITEM_NAME":"�!","ITEM_DETAIL":null,"COST":2.5})");
    EXPECT_ANY_THROW(readMessagePack(std::string(100'000, '\x91'))) << "nested without end";
    EXPECT_ANY_THROW(readMessagePack("\xdd\xff\xff\xff\xff")) << "four thousand million elements, none there";
}

TEST(APIAnswer, ANameThatWasCutInsideASignSpoilsOnlyThatSign) {
    const std::pair<std::string, std::string> names[] = {{"影\xe4\xb8", "影��"},
                                                         {R"(a\ud83d)", "a�"},
                                                         {R"(\ude00\ud83d\ude00)", "�😀"},
                                                         {R"(\\ud83d[[)", R"(\ud83d[[)"}};
    for (auto& [sent, read] : names) {
        auto answer =
            readAnswer(reply("application/json", R"({"header":{"authFlg":1},"result":{"ITEM_NAME":")" + sent + "\"}}"),
                       Unit::fields(), key);
        ASSERT_TRUE(answer.result) << sent;
        EXPECT_EQ(std::static_pointer_cast<Unit>(answer.result)->ITEM_NAME, read);
    }
}

TEST(APIAnswer, EveryFaultHasItsNumber) {
    auto json = [](const char* header, const char* rest = "") {
        return reply("application/json", std::string("{\"header\":") + header + rest + "}");
    };
    engine::WebReply refused, late;
    refused.error = "connection refused", late.error = "too slow", late.timedOut = true;
    const struct {
        int code;
        engine::WebReply reply;
        std::string why = {};
    } all[] = {
        {100, refused, "connection refused"},
        {101, late},
        {102, reply("application/json", ""), "empty"},
        {103, reply("text/html", "<p>")},
        {103, reply("application/json; charset=utf-8", R"({"header":{"authFlg":1}})"),
         "'application/json; charset=utf-8', and must be 'application/json'"},
        {103, json("null"), "no \"header\""},
        {103, reply("application/x-msgpack", "\x05")},
        {104, json(R"({"hasError":1,"isMaintenance":"1","errorCode":2001})")},
        {105, reply("application/json", "[]")},
        {105, reply("application/json", "{\"token\":\"secret")},
        {105, reply("application/x-tq_proto_v1", "no gzip", {{"X-TQ-CMP", "1"}})},
        {105, json(R"({"authFlg":1})",
                   (",\"a\":" + std::string(30'000, '[') + std::string(30'000, ']') + ",\"b\":1,\"c\":2").c_str())},
        {106, json(R"({"authFlg":1,"hasSystemError":1})")},
        {1001, json(R"({"errorCode":0})")},
        {3001, json(R"({"isMaintenance":"1","hasSystemError":1})")},
        {3111, json(R"({"authFlg":1,"errorCode":3111})")},
    };
    for (auto& [code, r, why] : all) {
        auto answer = readAnswer(r, Unit::fields(), key);
        EXPECT_EQ(answer.header.errorCode, code) << r.body;
        EXPECT_THAT(withCauses(answer.error), AllOf(HasSubstr(why), Not(HasSubstr("secret"))));
    }
}

/// Bodies that no server sends, most of them nearly right. ANSWERS=100000 for the long run.
TEST(APIAnswer, NoBodyBreaksTheClient) {
    Logged silent;
    const char* count = std::getenv("ANSWERS");
    const char* kinds[] = {"application/json", "application/x-msgpack", "application/x-tq_proto_v1"};
    API_unit_getHeroList::result list;
    auto& unit = list.aryCharaInfo.add();
    unit.ITEM_NAME = "影丸", unit.SKILL_INFO.add().SKILL_EFFECT_INFO.add();
    list.aryDeckInfo.add().CHARA_INFO_LIST.add();
    const Json good = {{"header", {{"authFlg", 1}}}, {"result", records::write(list)}};

    std::mt19937 random(7);
    auto any = [&](std::size_t below) { return std::size_t(random() % std::max<std::size_t>(below, 1)); };
    int read = 0, refused = 0;
    for (int i = 0, n = count ? std::atoi(count) : 3000; i < n; ++i) {
        const auto kind = any(3);
        const bool zipped = kind == 2 && any(2), mix = kind == 2 && any(2);
        std::string body = kind ? packed(good) : good.dump();
        if (any(8) == 0) {
            body.resize(any(300));
            for (char& byte : body) byte = char(random());
        }
        auto change = [&](std::string& bytes) {
            for (auto changes = any(6); changes && !bytes.empty(); --changes) {
                auto at = any(bytes.size()), length = any(40);
                switch (any(5)) {
                case 0: bytes[at] = char(random()); break;
                case 1: bytes.resize(at); break;
                case 2: bytes.erase(at, length); break;
                case 3: bytes.insert(at, bytes.substr(any(bytes.size()), length)); break;
                case 4: bytes.insert(at, length, "[{\x91\x81\xc1\"-9"[any(8)]); break;
                }
            }
        };
        change(body);
        if (zipped) body = engine::gzip(body);
        if (zipped && any(4) == 0) change(body);
        if (mix) body = mixed(body);
        auto answer =
            readAnswer(reply(kinds[kind], body, {{"X-TQ-CMP", zipped ? "1" : "0"}, {"X-TQ-ENCRYPT", mix ? "1" : "0"}}),
                       API_unit_getHeroList::result::fields(), key);
        ASSERT_EQ(bool(answer.error), std::set({102, 103, 105}).contains(answer.header.errorCode)) << "body " << i;
        if (answer.result)
            records::write(*std::static_pointer_cast<API_unit_getHeroList::result>(answer.result)).dump();
        ++(answer.code() == API_ERROR_CODE::NO_ERROR ? read : refused);
    }
    RecordProperty("read", read);
    EXPECT_GT(read, refused / 20) << "the changes leave nothing to read";
    EXPECT_GT(refused, read / 20);
}

TEST(APIAnswer, AValueIsFoundByItsPath) {
    const Json tree = BindToJson(R"({"header": {"token": "t", "list": [1]}})");
    EXPECT_EQ(*findJsonObject(tree, "header/token"), "t");
    for (auto path : {"Header/token", "header/token/more", "header/list/0", "header/"})
        EXPECT_FALSE(findJsonObject(tree, path)) << path;
}
