#include "net/patient_fetch.hpp"
#include "core/util/tq_utility.hpp"

/// What a slow line takes to connect, beyond the silence that is allowed later: the next try would begin it anew.
static constexpr double toConnect = 10;

static Routine untilSilent(double seconds, Fetch fetch, engine::Out<engine::WebReply> out) {
    engine::Frames& frames = out.frames();
    auto heard = std::make_shared<double>(frames.time + toConnect);
    auto silent = TQUtility::waitConditionsCompleteObservable(
        [&frames, heard, seconds] { return frames.time - *heard >= seconds; });
    auto coming = fetch([&frames, heard](double) { *heard = frames.time; }).takeUntil(silent);
    if (auto reply = co_await coming) out(*reply);
}

Observable<engine::WebReply> patientFetch(double seconds, Fetch fetch) {
    return engine::stream<engine::WebReply>(
        [seconds, fetch](engine::Out<engine::WebReply> out) { return untilSilent(seconds, fetch, out); });
}
