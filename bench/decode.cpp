// What decoding and binding a big answer of the server costs, beside what its parser alone costs.
#include "core/records/all.hpp"
#include "net/api/api_answer.hpp"
#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

/// A unit list of about 1 MB.
static const std::string& body() {
    // The text is made on the first call and kept, so both benchmarks work on the very same bytes
    // and their speeds can be compared.
    static const std::string text = [] {
        API_unit_getList::result list;
        // Gives 360 units, with 720 skills and 3,240 levels between them.
        while (list.aryCharaInfo.size() < 360) {
            auto& unit = list.aryCharaInfo.add();
            unit.ITEM_NAME = "カグラ", unit.ITEM_DETAIL = "大槌で岩を割る。割った数だけ灯りがともる。";
            unit.TOTAL_HP = 16, unit.TOTAL_ATTACK = 4, unit.FILE_PATH = "501001";
            for (int s = 0; s < 2; ++s) {
                auto& skill = unit.SKILL_INFO.add();
                skill.SKILL_NAME = "大槌ひとふり",
                skill.SKILL_DETAIL = "攻撃は正面の列の敵すべてに、前から順に当たる。";
                // Makes the records four deep: unit, skill, effect and target, the last one behind
                // a pointer.
                skill.SKILL_EFFECT_INFO.add().SKILL_TARGET_INFO = std::make_shared<API_common::skillTargetInfo>();
            }
            for (int level = 1; level < 10; ++level) unit.LEVEL_UP_INFO.add().LEVEL = level;
        }
        // Wraps the list in the header and result that readAnswer() takes apart again in decode().
        return Json{{"header", {{"authFlg", 1}}}, {"result", records::write(list)}}.dump();
    }();
    return text;
}

// The yardstick for decode(): the bare parser on the same text. DoNotOptimize keeps the compiler
// from dropping a result that nobody uses.
static void parse(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Json::parse(body()));
    state.SetBytesProcessed(std::int64_t(state.iterations()) * std::int64_t(body().size()));
}
BENCHMARK(parse);

/// Envelope and records with it.
static void decode(benchmark::State& state) {
    // The reply is put together once, outside the loop, so copying the body isn't timed here.
    engine::WebReply reply;
    reply.body = body();
    reply.headers = {{"CONTENT-TYPE", "application/json"}};
    for (auto _ : state) {
        auto answer = readAnswer(reply, API_unit_getList::result::fields(), 0);
        // Without this, an answer that is refused early would pass for a very quick decoding.
        if (!answer.result) state.SkipWithError("it can't be read");
    }
    state.SetBytesProcessed(std::int64_t(state.iterations()) * std::int64_t(body().size()));
}
BENCHMARK(decode);

BENCHMARK_MAIN();
