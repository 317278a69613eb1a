/*
 * Makes sprites, by hand or as assets, and works out which part of the texture each shows. Both
 * ways end in the same Make; loading also looks up the facts and holds on to the texture for as
 * long as the sprite lives.
 */
#include "engine/draw/Sprite.h"

#include <fstream>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/base/types/Kept.h"
#include "engine/draw/SpriteFacts.h"
#include "engine/scene/Assets.h"

namespace engine {

static PerRun<Kept<Sprite>> sprites;

Sprite& Sprite::Make(Texture& texture, const SpriteFacts& facts, std::string name) {
    return Make(texture, {0, 0, texture.Size().x, texture.Size().y}, facts, std::move(name));
}
Sprite& Sprite::Make(Texture& texture, Rect rect, const SpriteFacts& facts, std::string name) {
    Sprite& sprite = sprites->Add(new Sprite);
    sprite.name = name.empty() ? texture.name : std::move(name);
    sprite.texture_ = texture;
    sprite.facts_ = facts;
    const Vec2 size = texture.Size();
    const Vec2 from = glm::clamp(Vec2(rect.x, rect.y), Vec2(0), size);
    // Clamped from `from` on, so a size is never negative. On a texture 100 wide, x 90 with width
    // 20 leaves 10, and x 120 leaves 0.
    const Vec2 to = glm::clamp(Vec2(rect.Right(), rect.Top()), from, size);
    sprite.rect_ = {from.x, from.y, to.x - from.x, to.y - from.y};
    // An empty texture would otherwise divide by zero.
    const Vec2 one = glm::max(size, Vec2(1));
    sprite.uv_ = {from.x / one.x, from.y / one.y, (to.x - from.x) / one.x, (to.y - from.y) / one.y};
    return sprite;
}
void Sprite::Destroy() { sprites->Drop(*this); }

SpriteFacts SpriteFactsOf(const std::string& path) {
    static PerRun<std::map<std::string, std::map<std::string, SpriteFacts>>> known;  // by file, which is read once
    // Without a slash, npos + 1 wraps to 0: the folder is empty and the whole path is the name.
    const std::size_t slash = path.rfind('/') + 1;
    const std::string file = TheAssets().File(path.substr(0, slash) + "sprites", ".json");
    // An empty file name gets an entry too; it stays empty and so yields the defaults.
    const auto [found, isNew] = known->try_emplace(file);
    std::map<std::string, SpriteFacts>& all = found->second;
    if (isNew && !file.empty()) {
        std::ostringstream text;
        text << std::ifstream(file).rdbuf();
        for (const Problem& p : ReadJson(all, text.str(), kReplacingJson, file)) LogError(p.place + ": " + p.what);
    }
    const auto facts = all.find(path.substr(slash));
    return facts == all.end() ? SpriteFacts() : facts->second;
}
Sprite* Sprite::Load(const std::string& path) {
    auto kept = TheAssets().Keep(NameOf<Texture>(), path);
    if (!kept) return nullptr;
    // The cast relies on Keep having been asked for a Texture by name.
    Sprite& sprite = Make(static_cast<Texture&>(*kept), SpriteFactsOf(path), path);
    sprite.kept_ = std::move(kept);
    return &sprite;
}
const bool Sprite::isAsset = LoadsAssets<Sprite, &Sprite::Load, &Sprite::Drop>();

}  // namespace engine
