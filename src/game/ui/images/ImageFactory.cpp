/*
 * Keeps sprites made at run time by id, and destroys them with their textures on removal or
 * clearing. Load looks here first, then waits for the web cache and gives the texture to Adopt.
 * Sprites from the resources have their own map and are only let go. For covers being fetched,
 * AddToLoadingZrm has to open an entry before AddLoadingCallback can join it, and RemoveLoadingZrm
 * closes it and calls those who joined.
 */
#include "game/ui/images/ImageFactory.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Assets.h"
#include "game/assets/Resources2.h"

namespace game {
namespace {

using SpriteRef = ImageFactory::SpriteRef;

struct Images {
    std::unordered_map<std::string, SpriteRef> cachedSprites;
    std::unordered_map<std::string, std::shared_ptr<engine::Object>> builtIn;  // by path
    std::map<std::string, std::vector<engine::Delegate<void()>>> loadingCover;
};
engine::PerRun<Images> images;

void Destroy(const SpriteRef& sprite) {
    if (!sprite) return;
    // The texture is reached through the sprite, so it goes first.
    if (engine::Texture* texture = sprite->GetTexture()) texture->Destroy();
    sprite->Destroy();
}

}  // namespace

engine::Task<SpriteRef> ImageFactory::Load(std::string url) {
    if (url.empty()) co_return SpriteRef();
    if (Contains(url)) co_return GetWithoutCheck(url);
    const auto request = Resources2::Load_WebCache<engine::Texture>(url);
    request->globalId = url;
    co_await request->Done();
    // A failure puts nothing in the cache, so a later Load asks again.
    co_return request->dataT ? Adopt(url, *request->dataT) : SpriteRef();
}

SpriteRef ImageFactory::Adopt(const std::string& id, engine::Texture& texture) {
    const SpriteRef sprite = TryGetSprite(id, texture);
    // A different texture means that another load of this id finished sooner. Nobody shows this
    // one then, so it is destroyed; a texture just put to use compares equal and stays.
    if (sprite->GetTexture() != &texture) texture.Destroy();
    return sprite;
}

SpriteRef ImageFactory::LoadBuiltIn(const std::string& path) {
    std::shared_ptr<engine::Object>& kept = images->builtIn[path];
    // A slot left null by a failed attempt is tried again at the next call.
    if (!kept) kept = engine::TheAssets().Keep(engine::NameOf<engine::Sprite>(), path);
    return dynamic_cast<engine::Sprite*>(kept.get());
}

bool ImageFactory::Contains(const std::string& id) { return images->cachedSprites.contains(id); }
SpriteRef ImageFactory::GetWithoutCheck(const std::string& id) { return images->cachedSprites.at(id); }

SpriteRef ImageFactory::TryGetSprite(const std::string& id, engine::Texture& texture, engine::Vec2 pivot) {
    return Contains(id) ? GetWithoutCheck(id) : CreateWithoutCheck(id, texture, pivot);
}

SpriteRef ImageFactory::CreateWithoutCheck(const std::string& id, engine::Texture& texture, engine::Vec2 pivot) {
    // With repeating on, filtering can blend opposite edges into each other at the sprite's rim.
    if (texture.Repeats()) texture.SetRepeats(false);
    const SpriteRef sprite = CreateSprite(texture, pivot);
    sprite->name = id;
    // Replaces an entry without destroying its sprite, so the id has to be free, as TryGetSprite
    // makes sure.
    return images->cachedSprites[id] = sprite;
}

SpriteRef ImageFactory::CreateSprite(engine::Texture& texture, engine::Vec2 pivot, engine::Vec4 border) {
    // Changes the order to left, top, right, bottom: a border of (1, 2, 3, 4) is passed on as 1,
    // 4, 3, 2.
    return engine::Sprite::Make(
        texture, {.border = {border.x, border.w, border.z, border.y}, .pivot = pivot, .pixelsPerUnit = 100});
}

void ImageFactory::Remove(const std::string& id) {
    if (const auto entry = images->cachedSprites.extract(id)) Destroy(entry.mapped());
}

void ImageFactory::FlushMemory() {
    // Those still waiting for a cover are dropped without being called.
    images->loadingCover.clear();
    ClearTextureData();
}

void ImageFactory::ClearTextureData() {
    images->builtIn.clear();
    // The map is emptied before the first sprite is destroyed, so a lookup meanwhile cannot find a
    // destroyed one.
    for (const auto& [id, sprite] : std::exchange(images->cachedSprites, {})) Destroy(sprite);
    Resources2::Api().ClearGlobalList();
}

bool ImageFactory::IsLoadingZrmCover(const std::string& id) { return images->loadingCover.contains(id); }
void ImageFactory::AddToLoadingZrm(const std::string& id) { images->loadingCover.try_emplace(id); }
void ImageFactory::AddLoadingCallback(const std::string& id, engine::Delegate<void()> callback) {
    // Throws if the id has no entry.
    images->loadingCover.at(id).push_back(std::move(callback));
}
void ImageFactory::RemoveLoadingZrm(const std::string& id) {
    // Taken out before the calls, so a callback already sees the id as no longer loading and may
    // start it anew without disturbing this loop.
    const auto entry = images->loadingCover.extract(id);
    if (!entry) return;
    for (const engine::Delegate<void()>& callback : entry.mapped()) {
        if (callback) callback();
    }
}

}  // namespace game
