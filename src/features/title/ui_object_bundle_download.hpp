#pragma once
#include "core/word_list.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <deque>

/// Fetches packages beside whatever the player does meanwhile, and tells how far it is. What can't be fetched asks him
/// to try again, or for the title.
class UIObjectBundleDownload : public TQCustomBehaviour {
public:
    using Packages = std::vector<TQResourceManager::Bundle>;
    static void describe(Describe<UIObjectBundleDownload>) {}

    /// Those that this device lacks, of those that the first pages need or of all others.
    static Packages Missing(bool preload);
    static Packages GetUnloadInfoList(const Packages&);
    /// Is every package there? It looks each time: a phone empties the cache's folders when it needs room.
    static bool IsAllThere();

    void SetUP(const Packages& packages);
    /// One after the other.
    void StartDownload();
    /// All that still wait, at once.
    void DownloadRequestAll();

    bool IsComplete() const { return _isComplete; }
    const std::string& Message() const { return _message; }
    float Progress() const { return _progress; }

private:
    Routine fetchQueued();
    void show();

    std::deque<TQResourceManager::Bundle> _queList;
    Packages _failed;
    int _loadFileCountMax = 0, _loadCompleteFileCount = 0, _fetching = 0;
    bool _isComplete = false, _allAtOnce = false;
    std::string _message = WORD_LIST::DOWNLOAD_UI_RESOURCES_DOWNLOAD;
    float _progress = 0;
};
