#pragma once

/// Makes what ships with the client known to the engine: where pictures lie, fonts and motions. Call it at the start,
/// before the first template is read.
void prepareLooks();
