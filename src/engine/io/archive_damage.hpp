#pragma once
#include <string>

namespace engine {

/// Hears the path of an `Archive` in which a read has found damage.
inline void (*archiveDamaged)(const std::string& path) = nullptr;

} // namespace engine
