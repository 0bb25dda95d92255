#pragma once
#include <string>

namespace engine {

/// Keeps other processes that ask for the same from a folder, until it goes or its process ends.
class FolderLock {
public:
    /// Makes the folder when there is none. One that can't be made or opened counts as nobody's. No other user may
    /// enter a new one, nor the application's own: whoever can open a folder can lock it.
    explicit FolderLock(const std::string& folder);
    FolderLock(const FolderLock&) = delete;
    ~FolderLock();

    /// Has another one got it?
    bool isTaken() const { return _taken; }

private:
    int _folder = -1;
    bool _taken = false;
};

} // namespace engine
