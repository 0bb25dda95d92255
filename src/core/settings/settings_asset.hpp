#pragma once
#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace settings {

std::string assetsFolder();
std::string resFolder();

/// Hands the JSON of a shipped settings file to `read`. False when it can't be had or read: the log says why.
bool load(const std::string& name, const std::function<void(const nlohmann::ordered_json&)>& read);

} // namespace settings

/// The base of settings that ship as `Settings/NAME.json`, where S names itself in `FileName` and takes its values in
/// `read`. Nothing changes them while the client runs.
template <class S> class SettingsAsset {
public:
    /// Reads the file at the first use. None while there is none that can be read.
    static S* Instance() {
        if (!_instance) {
            auto read = std::make_unique<S>();
            if (settings::load(S::FileName, [&](auto& json) { read->read(json); })) _instance = std::move(read);
        }
        return _instance.get();
    }
    /// The next use reads the file again.
    static void Reload() { _instance.reset(); }

    static std::string AssetsFolder() { return settings::assetsFolder(); }
    static std::string ResFolder() { return settings::resFolder(); }
    static std::string ResourcePath() { return ResFolder() + "/" + S::FileName; }
    static std::string AssetsPath() { return AssetsFolder() + "/" + S::FileName + S::Extention; }

private:
    inline static std::unique_ptr<S> _instance;
};
