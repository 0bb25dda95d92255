// What finding a resource costs beside a bare look-up, and loading small pictures beside decoding them.
#include "engine/draw/texture.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include "support/started.hpp"
#include <benchmark/benchmark.h>

constexpr int count = 500;

static std::string idOf(int i) { return "RES_ID_I" + std::to_string(500000 + i) + "_ICON"; }

/// A client with small pictures, all of which it keeps.
struct Gallery : Started {
    Gallery() {
        for (int i = 0; i < count; ++i) {
            const std::string file = idOf(i).substr(7) + ".png";
            ship(file, "");
            engine::Image picture(96, 96);
            for (std::size_t p = 0; p < picture.pixels.size(); ++p)
                picture.pixels[p] = std::uint8_t(p * p >> 9 ^ p * i);
            picture.write(root + "/content/resources/" + file);
            files.push_back(engine::files::read(root + "/content/resources/" + file));
        }
        open();
        for (int i = 0; i < count; ++i) {
            TQResourceManager::Instance()->SetEternalyCacheResID(idOf(i));
            ids.push_back(idOf(i));
            names.emplace(idOf(i), i);
        }
    }
    void load() {
        int loaded = 0;
        for (auto& id : ids)
            TQResourceManager::LoadResourceAsObservable<engine::Texture>(id).subscribe(system, [&] { ++loaded; });
        if (loaded != count) std::abort();
    }
    std::vector<std::string> ids, files;
    std::unordered_map<std::string, int> names;
};
static Gallery& gallery() {
    static Gallery one;
    return one;
}

static void lookUpName(benchmark::State& state) {
    auto& g = gallery();
    for (auto _ : state)
        for (auto& id : g.ids) benchmark::DoNotOptimize(g.names.find(id)->second);
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(lookUpName);

static void takeCached(benchmark::State& state) {
    auto& g = gallery();
    g.load();
    auto manager = TQResourceManager::Instance();
    for (auto _ : state)
        for (auto& id : g.ids)
            benchmark::DoNotOptimize(
                manager->GetCacheResource<engine::Texture>(TQResourceManager::makeLoadInfo(id)->_resourceName));
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(takeCached);

static void findId(benchmark::State& state) {
    auto& g = gallery();
    for (auto _ : state)
        for (auto& id : g.ids) benchmark::DoNotOptimize(TQResourceManager::makeLoadInfo(id).get());
}
BENCHMARK(findId);

static void decode(benchmark::State& state) {
    auto& g = gallery();
    for (auto _ : state)
        for (std::string error; auto& file : g.files) benchmark::DoNotOptimize(engine::Image::decode(file, error));
}
BENCHMARK(decode)->Unit(benchmark::kMillisecond);

static void load(benchmark::State& state) {
    auto& g = gallery();
    for (auto _ : state) {
        TQResourceManager::Instance()->CacheClear();
        g.load();
    }
}
BENCHMARK(load)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
