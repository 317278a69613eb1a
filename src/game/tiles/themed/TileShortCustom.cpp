#include "game/tiles/themed/TileShortCustom.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/space/BoxCollider.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/kit/Singleton.h"
#include "game/tiles/themed/MoodIcons.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileShortCustom::OnCreated() {
    TileShort::OnCreated();
    if (Singleton::FeatureConfig().PerfectZone.Config().Type == PerfectZoneType::Button) FixColliderLayer();
}

// The touch box ranks above the tile's picture.
void TileShortCustom::FixColliderLayer() {
    if (!hit_box || hit_box->Owner().Get<engine::SpriteRenderer>()) return;
    hit_box->Owner().Add<engine::SpriteRenderer>().sortingOrder = sprite->sortingOrder + 1;
}

void TileShortCustom::OnDestroyed() {
    TileShort::OnDestroyed();
    for (const ObjectEffectTile& effect : effectObjects) effect.Dispose();
}

void TileShortCustom::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    engine::Entity* camera = CurrentCamera() ? &CurrentCamera()->Owner() : nullptr;
    for (const ObjectEffectTile& effect : effectObjects) effect.Setup(camera);
    if (moodIcons) moodIcons->ShowIcon(true);
}

void TileShortCustom::SetSize(float sizeX, float sizeY) {
    TileShort::SetSize(sizeX, sizeY);
    for (const auto& other : resizeWithMainSprite) TovHelpers::SetSize(*other, sizeX, scaleTileY * sizeY);
}

void TileShortCustom::DoHitEffect(Vec3) {
    if (moodIcons) moodIcons->ShowIcon(false);
    for (const ObjectEffectTile& effect : effectObjects) effect.Hit(EffectPlace());
    if (isSetalphaTile) sprite->color.a = 0;
}

// It is completed once more, also when the press did not count: themes listen to that.
void TileShortCustom::Hit(Vec3 worldPosition) {
    TileShort::Hit(worldPosition);
    OnHitCompleted();
}

}  // namespace game
