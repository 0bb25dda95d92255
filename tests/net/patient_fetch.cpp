#include "net/patient_fetch.hpp"
#include "engine/world.hpp"
#include <gtest/gtest.h>

TEST(PatientFetch, WaitsForASlowLineAndGivesUpASilentOne) {
    const struct {
        std::vector<double> silences; ///< seconds before each piece
        bool comes;
    } cases[] = {{{8, 4, 4, 4}, true}, {{8, 6}, false}, {{20}, false}};
    for (auto& [silences, comes] : cases) {
        SCOPED_TRACE(silences.back());
        engine::World world;
        const Fetch fetch = [&silences](std::function<void(double)> progress) {
            return engine::stream<engine::WebReply>(
                [&silences, progress](engine::Out<engine::WebReply> out) -> Routine {
                    for (double silence : silences) co_await seconds(silence), progress(0.5);
                    out({});
                });
        };
        bool came = false, ended = false;
        patientFetch(5, fetch).subscribe(&world.root(), [&](auto&) { came = true; }, {}, [&] { ended = true; });
        for (int i = 0; i < 300 && !ended; ++i) world.step(0.1);
        EXPECT_TRUE(ended);
        EXPECT_EQ(came, comes);
    }
}
