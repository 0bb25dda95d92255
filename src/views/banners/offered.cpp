/*
 * Lets a name through only if, in upper case, it starts with the resource prefix of its kind, does
 * not contain DEBUG and belongs to a known resource; case in the server's spelling does not
 * matter.
 */
#include "views/banners/offered.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "resources/loading/tq_resource_manager.hpp"

static bool isOffered(const std::string& resID, std::string_view kind) {
    const std::string id = upperCase(resID);
    const bool offered = id.starts_with(TQResourceManager::GetResIDAtResName(kind)) && id.find("DEBUG") == id.npos &&
                         TQResourceManager::HasResourceID(id);
    if (!offered) TQDebug::LogError("a banner leads nowhere", resID);
    return offered;
}

bool isOfferedScreen(const std::string& resID) { return isOffered(resID, "UISCREEN"); }
bool isOfferedPage(const std::string& resID) { return isOffered(resID, "UIPAGE"); }
