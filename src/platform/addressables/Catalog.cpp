#include "platform/addressables/Catalog.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"

namespace platform {
namespace {

struct AssetGroup {
    std::string label, folder;
    engine::OrderedMap<std::string, std::string> assets;
    std::shared_ptr<Bundle> bundle;
    DESCRIBED(AssetGroup, label, folder, assets, bundle)
};
struct AssetGroups {
    std::vector<AssetGroup> groups;
    DESCRIBED(AssetGroups, groups)
};

// A catalogue from outside must not make the game copy files of the phone.
bool IsOnTheWeb(const Bundle& bundle) {
    return bundle.url.starts_with("https://") || bundle.url.starts_with("http://");
}

void NameFiles(AssetGroup& group) {
    std::vector<std::string> files;
    if (!group.folder.empty()) files = engine::TheResources().Files(group.folder);
    if (group.bundle) {
        for (const std::string& file : group.bundle->files) files.push_back(group.bundle->PathOf(file));
    }
    for (std::filesystem::path file : files) {
        if (file.filename() == "sprites.json") continue;  // only speaks of its neighbours
        file.replace_extension();
        group.assets[file.filename()] = file;
    }
}

}  // namespace

std::optional<Catalog> Catalog::Read(std::string url, std::string text) {
    AssetGroups written;
    if (text.empty()) return {};
    const engine::Problems problems = engine::ReadJson(written, text, engine::kReplacingJson, url);
    if (!problems.empty()) {
        engine::LogWarning("a catalogue makes no sense: " + engine::ToText(problems));
        return {};
    }
    Catalog catalog{std::move(url), std::move(text), {}};
    for (AssetGroup& group : written.groups) {
        if (group.bundle && !IsOnTheWeb(*group.bundle)) return {};
        NameFiles(group);
        for (const auto& [address, path] : group.assets) {
            catalog.locations.push_back({address, path, group.label, group.bundle});
        }
    }
    return catalog;
}

}  // namespace platform
