#pragma once
#include <string>

/// The library's toolbox.
struct TQUtility {
    /// Address of the files that ship beside the client.
    static std::string StreamingAssetsURL();
};
