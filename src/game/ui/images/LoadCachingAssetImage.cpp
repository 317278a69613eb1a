#include "game/ui/images/LoadCachingAssetImage.h"

#include "engine/ui/Image.h"
#include "game/ui/images/ResourceTable.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

}  // namespace

CachingSpriteAsset* CachingSpriteAsset::Api() { return ResourceTable<CachingSpriteAsset>(); }

void CachingSpriteAsset::OnEnabled() {
    for (const auto& [guid, sprite] : listSprite) {
        if (guid.empty() || !sprite || !map.try_emplace(guid, sprite).second) continue;
        if (!map.try_emplace(sprite->name, sprite).second) {
            engine::LogWarning("Duplicated sprite with name: " + sprite->name + "\n" + guid);
        }
    }
}

SpriteRef CachingSpriteAsset::GetSprite(const std::string& guid) const {
    const auto found = map.find(guid);
    return found == map.end() ? nullptr : found->second;
}

void LoadCachingAssetImage::LoadSprite() {
    if (!img) img = Owner().Get<engine::Image>();
    const CachingSpriteAsset* table = CachingSpriteAsset::Api();
    if (img && table) img->sprite = table->GetSprite(guid);
}

}  // namespace game
