#pragma once

/// Makes the process's `OVClient`, unless there is one. The first page of a game calls it, before any event.
void startAnalytics();
