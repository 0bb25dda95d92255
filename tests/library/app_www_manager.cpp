#include "core/records/all.hpp"
#include "library/online.hpp"
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

TEST(AppWWWManager, EveryEndpointAnswersInEveryForm) {
    Online online;
    int called = 0;
    for (auto form : {"json", "msgpack", "tqproto"}) {
        online.server.always(std::string("made ") + form);
        for (auto& info : AppWWWManager::apiInfoList()) {
            if (!info.ParserType) continue;
            auto& type = info.ParserType();
            auto result = online.call(type, {});
            ASSERT_TRUE(result) << info.APIPath << " " << form << ": " << online.failed;
            auto sent = Json::parse(online.server.last())["result"];
            ASSERT_EQ(records::write(result.get(), type), sent) << info.APIPath << " " << form;
            ++called;
        }
    }
    EXPECT_EQ(called, 151 * 3);
}
