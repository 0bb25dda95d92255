#pragma once

/// Where the units come from that are being presented.
enum class CharaMixScreenPattern { GACHA, QUEST, PRESENT };
