#pragma once
// Says which assets there are, what they are called and where they lie:
//
//     { "groups": [
//         { "assets": { "_FallbackAvatars": "pictures/avatars/nobody" } },
//         { "label": "CountryFlags", "folder": "pictures/flags" },
//         { "label": "AvatarsMossbell",
//           "bundle": { "name": "mossbell", "version": 1, "url": "https://...", "files": ["avatar_1.png"] } } ] }
//
// The files of a folder or a bundle have their names for addresses, without extension.
#include "engine/base/types/Type.h"

namespace platform {

// Files that are downloaded together, and only once. They then are resources: bundles/NAME/FILE.
struct Bundle {
    std::string name, url;
    int version = 1;  // raised when a file changes
    std::vector<std::string> files;
    std::string PathOf(std::string_view file) const { return "bundles/" + name + "/" + std::string(file); }
    DESCRIBED(Bundle, name, url, version, files)
};

struct ResourceLocation {
    std::string address, path, label = {};
    std::shared_ptr<const Bundle> bundle = {};  // none: it came with the game
};

struct Catalog {
    static std::optional<Catalog> Read(std::string url, std::string text);  // nothing when it makes no sense

    std::string url, text;  // no url: the one that came with the game
    std::vector<ResourceLocation> locations;
};

}  // namespace platform
