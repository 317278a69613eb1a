/*
 * Finds built-in pictures on disk and keeps the textures and sprites made from them by path. A
 * sprite is built on the texture of the same path, with facts from the sprites.json in its folder.
 * A kept reference that has become null counts as not loaded, and the picture is read again.
 */
#include "engine/draw/Resources.h"

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/Sprite.h"

namespace engine {
namespace {

struct Loaded {
    std::map<std::string, Ref<Texture>> textures;
    std::map<std::string, Ref<Sprite>> sprites;
    std::set<std::string> missing;
};
PerRun<Loaded> loaded;

// For "pictures/icons/play" this reads the entry "play" of "pictures/icons/sprites.json". Without
// the file or the entry the defaults stand.
SpriteFacts FactsOf(const std::string& path) {
    SpriteFacts facts;
    const std::filesystem::path at(path);
    std::ifstream in(ResourceFile((at.parent_path() / "sprites.json").string()));
    if (!in) return facts;
    // A broken file or a value of the wrong type throws and is logged; facts read before that
    // point are kept.
    try {
        const auto all = nlohmann::json::parse(in);
        const auto found = all.find(at.filename().string());
        if (found == all.end()) return facts;
        facts.border = found->value("border", facts.border);
        const auto pivot = found->value("pivot", std::array{facts.pivot.x, facts.pivot.y});
        facts.pivot = {pivot[0], pivot[1]};
        facts.pixelsPerUnit = found->value("pixelsPerUnit", facts.pixelsPerUnit);
        facts.scale = found->value("scale", facts.scale);
    } catch (const std::exception& e) { LogError("sprites.json beside " + path + ": " + e.what()); }
    return facts;
}

}  // namespace

std::string ResourceFile(const std::string& path) {
    // The built folder comes first, so a file there wins over one of the same path in the other.
    for (const char* root : {"build/resources/", "resources/"}) {
        if (std::string file = root + path; std::filesystem::is_regular_file(file)) return file;
    }
    return {};
}

Texture* LoadTexture(const std::string& path) {
    if (Texture* known = loaded->textures[path].Get()) return known;
    for (const char* extension : {".png", ".jpg"}) {
        const std::string file = ResourceFile(path + extension);
        if (file.empty()) continue;
        auto pixels = Pixels::Load(file);
        // A .png that cannot be decoded ends the search, without a try at the .jpg. The path is
        // not noted as missing, so the next call reads the file again.
        if (!pixels) return nullptr;
        Texture& texture = Texture::Make(std::move(*pixels), path);
        loaded->textures[path] = texture;
        return &texture;
    }
    if (loaded->missing.insert(path).second) LogError("there is no picture " + path);
    return nullptr;
}

Sprite* LoadSprite(const std::string& path) {
    if (Sprite* known = loaded->sprites[path].Get()) return known;
    Texture* texture = LoadTexture(path);
    if (!texture) return nullptr;
    Sprite& sprite = Sprite::Make(*texture, FactsOf(path), path);
    loaded->sprites[path] = sprite;
    return &sprite;
}

}  // namespace engine
