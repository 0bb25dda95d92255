#pragma once
#include "engine/io/database.hpp"
#include "engine/world.hpp"
#include "net/database/tq_db_manager.hpp"
#include "net/database/tq_db_settings.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include "support/shipped.hpp"

/// The application's root of a test.
struct TestSystem : TQSystemManager {
    static void describe(Describe<TestSystem>) {}
    void ready() { _isInit = true; }
};

/// A client that has started, with the resources that the test ships:
///
///     Started client;
///     client.ship("UIPageTest.tpl", "UIPageTest");
///     client.open();
struct Started : Shipped {
    engine::World world;
    TestSystem* system;

    Started();
    ~Started() { TQDBManager::Instance().CloseAll(), TQDBSettings::Reload(); }

    /// A built-in resource, whose id comes from the file's name. Only before `open`.
    void ship(const std::string& file, std::string_view bytes);
    /// A row of the resource table, for what isn't simply a file.
    void row(const std::vector<std::string>& columns);

    /// Opens the databases, and tells that the start-up has ended.
    void open();
    /// Steps frames until it holds, at most some seconds.
    template <class Test> bool stepUntil(Test test, int frames = 500) {
        for (; frames-- && !test(); usleep(200)) world.step(1.0 / 30);
        return test();
    }
};
