#pragma once
#include "support/player.hpp"

/// Photographs each page and dialog that any test comes to, without the test's knowing, for whoever wants to look at
/// them all. ALBUM names the form:
///
///     usual   640 x 1136
///     tall    640 x 1386
///     full    with the longest names and largest numbers (server/http/fullest_values.hpp)
///
/// build/album/FORM gets CLASS.png unless it has one, the test's own looks as look-NAME.png, and in labels.txt the
/// texts that don't fit (`misfits`). The game plays on while a page comes to rest, so a test's own checks may fail.
namespace album {

int screenHeight();
/// The name that a player registers with.
std::string name(const std::string& wanted);
void open(Player&);
/// After each frame: `frame` plays on while a new page comes to rest.
void watch(Player&, const std::function<void()>& frame);
/// The last shot, as one of the test's own.
void keep(Player&, const std::string& name);

} // namespace album
