#pragma once
#include "core/game.hpp"
#include "engine/io/web.hpp"

/// Begins a fetch that tells its progress to the function that it is given.
using Fetch = std::function<Observable<engine::WebReply>(std::function<void(double)> progress)>;

/// The fetch, given up when nothing comes in for so many seconds, and at first for 10 more: it then ends without a
/// reply. However slow the line is, a fetch goes on while bytes arrive.
Observable<engine::WebReply> patientFetch(double seconds, Fetch fetch);
