#include "core/util/tq_utility.hpp"
#include "engine/io/folders.hpp"

std::string TQUtility::StreamingAssetsURL() { return "file://" + engine::folders().content + "/streaming"; }
