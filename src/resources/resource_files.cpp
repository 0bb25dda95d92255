#include "resources/resource_files.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/template.hpp"
#include "resources/text_asset.hpp"
#include <filesystem>
#include <map>
#include <memory>
#include <unordered_map>

namespace {

namespace fs = std::filesystem;

std::string ending(std::string_view file) {
    auto dot = file.rfind('.');
    return dot == file.npos || file.find('/', dot) != file.npos ? std::string() : std::string(file.substr(dot));
}

/// A folder's files, listed once. What isn't in the list can't be read, wherever a path leads.
class FolderFiles : public ResourceFiles {
public:
    explicit FolderFiles(std::string root) : _root(std::move(root)) {
        std::error_code missing;
        for (auto& entry : fs::recursive_directory_iterator(_root, missing)) {
            if (!entry.is_regular_file()) continue;
            const std::string file = entry.path().string().substr(_root.size() + 1);
            _files.emplace(file, file);
            _files.emplace(file.substr(0, file.size() - ending(file).size()), file);
        }
    }
    std::string find(std::string_view name) const override {
        auto found = _files.find(std::string(name));
        return found == _files.end() ? std::string() : found->second;
    }
    std::string read(const std::string& file) const override { return engine::files::read(_root + "/" + file); }

private:
    std::string _root;
    std::unordered_map<std::string, std::string> _files;
};

std::map<std::string, ResourceKind::Read>& kinds() {
    static std::map<std::string, ResourceKind::Read> all;
    return all;
}

Resource readText(const ResourceFiles& from, const std::string& file) {
    return std::make_shared<TextAsset>(TextAsset{from.read(file)});
}

const bool told[] = {
    ResourceKind::tell(".tpl",
                       [](const ResourceFiles& from, const std::string& file) {
                           return std::make_shared<engine::Template>(from.read(file), file);
                       }),
    ResourceKind::tell(".txt", readText),
    ResourceKind::tell(".tsv", readText),
    ResourceKind::tell(".json", readText),
};

} // namespace

const ResourceFiles& ResourceFiles::builtIn() {
    static std::string where;
    static std::unique_ptr<FolderFiles> files;
    const std::string root = engine::folders().content + "/resources";
    if (!files || where != root) files = std::make_unique<FolderFiles>(where = root);
    return *files;
}

bool ResourceKind::tell(const std::string& ending, Read read) {
    return kinds().emplace(ending, std::move(read)).second;
}

Resource ResourceKind::load(const ResourceFiles& from, std::string_view name) {
    const std::string file = from.find(name);
    try {
        if (file.empty()) throw std::runtime_error("there is no such file");
        auto kind = kinds().find(ending(file));
        if (kind == kinds().end()) throw std::runtime_error("nothing reads files of this kind");
        return kind->second(from, file);
    } catch (const std::exception& e) {
        TQDebug::LogError(std::string(name) + ": " + e.what());
        return {};
    }
}
