#include "game/ui/images/ImageFactory.h"

#include "engine/base/PerRun.h"
#include "engine/draw/Sprite.h"
#include "engine/host/Device.h"

namespace game {
namespace {

constexpr float kSpritesPerMegabyte = 0.15f * 1.5f * 0.7f;

struct Images {
    std::unordered_map<std::string, engine::Ref<engine::Sprite>> cachedSprites;
    std::set<std::string> loadingCover;
};
engine::PerRun<Images> images;

}  // namespace

bool ImageFactory::Contains(const std::string& id) { return images->cachedSprites.contains(id); }
engine::Ref<engine::Sprite> ImageFactory::GetWithoutCheck(const std::string& id) {
    return images->cachedSprites.at(id);
}
engine::Ref<engine::Sprite> ImageFactory::TryGetSprite(const std::string& id, engine::Texture& texture) {
    engine::Ref<engine::Sprite>& sprite = images->cachedSprites[id];
    if (!sprite) sprite = engine::Sprite::Make(texture, {.pixelsPerUnit = 100}, id);
    return sprite;
}

void ImageFactory::FlushMemory() {
    images->loadingCover.clear();
    const float room = static_cast<float>(engine::TheDevice().memory) * kSpritesPerMegabyte;
    if (static_cast<float>(images->cachedSprites.size()) <= room) return;
    for (const auto& [id, sprite] : std::exchange(images->cachedSprites, {})) {
        if (engine::Texture* texture = sprite->GetTexture()) texture->Destroy();
        sprite->Destroy();
    }
}

bool ImageFactory::IsLoadingZrmCover(const std::string& id) { return images->loadingCover.contains(id); }
void ImageFactory::AddToLoadingZrm(const std::string& id) { images->loadingCover.insert(id); }

}  // namespace game
