/*
 * Records addresses given to the browser hook, set during static initialization.
 */
#include "support/browser.hpp"
#include "engine/io/browser.hpp"

[[maybe_unused]] static const auto takes =
    engine::browser = [](const char* url) { return Browser::opened.push_back(url), 0; };
