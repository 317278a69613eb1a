#include "engine/files/Resources.h"

#include <filesystem>

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "engine/files/FileWriter.h"
#include "engine/files/FilesUnder.h"

namespace engine {

namespace fs = std::filesystem;

Resources& TheResources() {
    static PerRun<Resources> resources;
    return *resources;
}

Resources::Resources() { SetRoots({"build/resources", "resources"}); }

void Resources::SetRoots(std::vector<std::string> roots) {
    {
        const std::unique_lock lock(lock_);
        files_.clear();
    }
    for (auto root = roots.rbegin(); root != roots.rend(); ++root) AddRoot(*root);
}

void Resources::AddRoot(std::string root) {
    const std::unique_lock lock(lock_);
    for (const fs::path& path : FilesUnder(root)) {
        const std::string& file = path.native();
        files_[ToLower(std::string_view(file).substr(root.size() + 1))] = file;
    }
}

std::optional<std::string> Resources::Find(std::string_view path, std::string_view extension) const {
    const std::string wanted = ToLower(std::string(path) + std::string(extension));
    const std::shared_lock lock(lock_);
    for (auto it = files_.lower_bound(wanted); it != files_.end() && it->first.starts_with(wanted); ++it) {
        const std::string_view rest = std::string_view(it->first).substr(wanted.size());
        const bool isExtension = rest.starts_with('.') && rest.find_first_of("./", 1) == rest.npos;
        if (rest.empty() || (isExtension && extension.empty())) return it->second;
    }
    return std::nullopt;
}
std::optional<std::string> Resources::Read(std::string_view path, std::string_view extension) const {
    const auto file = Find(path, extension);
    return file ? TheFileWriter().Read(*file) : std::nullopt;
}

std::vector<std::string> Resources::Files(std::string_view folder) const {
    const std::string start = folder.empty() ? std::string() : ToLower(Trim(folder, "/")) + "/";
    std::vector<std::string> found;
    const std::shared_lock lock(lock_);
    for (auto it = files_.lower_bound(start); it != files_.end() && it->first.starts_with(start); ++it) {
        if (it->first.find('/', start.size()) != std::string::npos) continue;
        found.push_back(it->second.substr(it->second.size() - it->first.size()));
    }
    return found;
}

}  // namespace engine
