#include "support/local_server.hpp"
#include <gtest/gtest.h>
#include <regex>

// A call names the record that it wants. So the client can call only those endpoints whose results its sources name.
TEST(Town, AnswersEveryEndpointThatTheClientCanCall) {
    std::string sources;
    for (auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src"))
        if (file.is_regular_file() && file.path().parent_path().filename() != "records")
            sources += engine::files::read(file.path());

    const LocalServer server;
    const auto unanswered = engine::WebRequest::get(server.url + "control/unanswered").sendAndWait();
    ASSERT_TRUE(unanswered.ok());

    const std::string list = engine::files::read(SOURCE_DIR "/src/core/records/endpoints.def");
    const std::regex endpoint(R"re("(appli/[^"]+)", (\w+)::result)re");
    int called = 0;
    for (std::sregex_iterator found(list.begin(), list.end(), endpoint), end; found != end; ++found) {
        const std::string path = (*found)[1], records = (*found)[2];
        if (sources.find(records + "::result") == sources.npos) continue;
        if (records == "API_pvp_partyWait") continue; // of `MGDataAcquisitionManager`, which no page uses
        ++called;
        EXPECT_EQ(unanswered.body.find(path), std::string::npos) << "nobody answers " << path;
    }
    EXPECT_GE(called, 125);
}
