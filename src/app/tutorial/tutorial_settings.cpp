#include "app/tutorial/tutorial_settings.hpp"
#include <nlohmann/json.hpp>

void TutorialSettings::read(const nlohmann::ordered_json& json) {
    if (auto found = json.find("onlySteps"); found != json.end()) found->get_to(onlySteps.emplace());
}
