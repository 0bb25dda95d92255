#include "core/records/envelope.hpp"
#include "engine/world.hpp"
#include "net/api/api_parameters.hpp"
#include "net/api/tq_api_app_info.hpp"
#include "net/api/tq_kpi_manager_base.hpp"
#include "support/logged.hpp"
#include <gtest/gtest.h>

namespace {

struct Tracker : TQLib::ICustomKpiTraker {
    std::vector<std::string> told;
    bool fails = false;
    void hear(const std::string& what) {
        if (fails) throw std::runtime_error("no connection");
        told.push_back(what);
    }
    void OnChangeUiScreen(const std::string& screen) override { hear("screen " + screen); }
    void OnChangeUiPage(const std::string& page) override { hear("page " + page); }
    void OnCallWebAPI(const std::string& path, const APIParameters&, const API_envelope::header&) override {
        hear("call " + path);
    }
    void OnTragkingEvent(const std::string& a, const std::string&, const std::string&, int n) override {
        hear("event " + a + std::to_string(n));
    }
};

} // namespace

TEST(Tracking, EveryTrackerHearsWhatThePlayerDoesAndAFaultyOneHurtsNobody) {
    engine::World world;
    auto* manager = world.root().create("system")->add<TQKpiManagerBase>();
    auto first = std::make_shared<Tracker>(), second = std::make_shared<Tracker>();
    manager->AddKpiTracker(first), manager->AddKpiTracker(second);

    manager->TrackingUiScreen("HOME"), manager->TrackingUiScreen("HOME"), manager->TrackingUiPage("MENU");
    EXPECT_EQ(second->told, (std::vector<std::string>{"screen HOME", "page MENU"}));

    Logged log;
    first->fails = true;
    manager->TrackingUiScreen("SHOP");
    EXPECT_EQ(log.count("Screen切り替えの行動トラッキングで例外が発生しました no connection"), 1);
    first->fails = false;
    manager->TrackingUiScreen("SHOP"), manager->TrackingEvent("tap", "", "", 3);
    EXPECT_EQ(second->told.back(), "event tap3");
    EXPECT_EQ(first->told.size(), 3u) << "a screen that failed to be reported isn't reported again";
}

TEST(Tracking, CopiesParametersThatTheCallHas) {
    Logged log;
    std::map<std::string, std::any> tracking;
    APIParameters call = {{"gacha_code", 5}};
    TQKpiManagerBase::setAPITrankingParamIfExists_Req("shop", tracking, call, "gacha_code");
    TQKpiManagerBase::setAPITrankingParamIfExists_Req("shop", tracking, call, "gacha_code", "gacha");
    TQKpiManagerBase::setAPITrankingParamIfExists_Req("shop", tracking, call, "price");
    EXPECT_EQ(std::any_cast<std::string>(tracking["gacha_code"]), "5");
    EXPECT_EQ(tracking.size(), 2u);
    EXPECT_EQ(log.count("api=shop, paramName=price"), 1);
}

TEST(TQApiAppInfo, NeedsAllItsNumbers) {
    std::string json = R"({"id": "7", "appver": "12", "db_version": "3", "detail": "http://localhost/", "appdb": "0",
                           "langdb": "1", "verdb": "2", "resourcedb": "4"})";
    TQApiAppInfo info(json);
    EXPECT_EQ(info._appver, 12);
    EXPECT_EQ(info._baseURL, "http://localhost/");
    EXPECT_EQ(info._resourceDBIndex, 4);
    EXPECT_ANY_THROW(TQApiAppInfo(json.replace(json.find("12"), 2, "1x")));
    EXPECT_ANY_THROW(TQApiAppInfo("{}"));
}
