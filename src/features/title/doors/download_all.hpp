#pragma once

class TQUIContentManager;

/// Opens the dialog that fetches every package, one after the other, and goes when it has them.
bool downloadAllPackages(TQUIContentManager&);
