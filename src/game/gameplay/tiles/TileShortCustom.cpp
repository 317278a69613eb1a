/*
 * Extends the short tile with an icon and a touch picture that follow the mood, and with effects
 * that run when it is hit. The mood comes in two ways: as a message while the tile exists, and
 * from GlobalService each time it is enabled. Both end in ChangeBgMainSprite. A hit hides the
 * icon, and Setup or OnEnabled brings it back for the next note.
 */
#include "game/gameplay/tiles/TileShortCustom.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/space/BoxCollider.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileShortCustom::OnCreated() {
    TileShort::OnCreated();
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &TileShortCustom::OnMoodChange});
    if (Singleton::FeatureConfig().PerfectZone.Config().Type == PerfectZoneType::Button) FixColliderLayer();
}

// The touch box ranks above the tile's picture.
void TileShortCustom::FixColliderLayer() {
    // A renderer that is already there keeps its own order.
    if (!hit_box || hit_box->Owner().Get<engine::SpriteRenderer>()) return;
    hit_box->Owner().Add<engine::SpriteRenderer>().sortingOrder = sprite->sortingOrder + 1;
}

void TileShortCustom::OnEnabled() {
    if (!useMoodChange) return;
    if (iconSprite) iconSprite->SetEnabled(true);
    // A pooled tile takes up the present mood here instead of showing the one from its last use.
    ChangeBgMainSprite(GlobalService::Instance().bgIdxMoodChange);
}

void TileShortCustom::OnDestroyed() {
    TileShort::OnDestroyed();
    for (const ObjectEffectTile& effect : effectObjects) effect.Dispose();
}

void TileShortCustom::OnMoodChange(const Message& message) {
    const int* mood = message.data.Find<int>();
    // A message that carries no int is ignored.
    if (useMoodChange && mood) Start(DelayChangeBG(timeChangeIcon, *mood));
}

engine::Routine TileShortCustom::DelayChangeBG(float seconds, int mood) {
    co_await engine::Seconds(seconds);
    ChangeBgMainSprite(mood);
}

void TileShortCustom::ChangeBgMainSprite(int mood) {
    if (mapIndexForIcon.empty()) return;
    const int last = static_cast<int>(mapIndexForIcon.size()) - 1;
    // Moods outside the map are clamped to its ends. With the map {0, 0, 1, 2, 3}, mood 2 gives
    // icon 1, mood 9 is read as 4 and gives icon 3, and mood -1 gives icon 0.
    const auto icon = static_cast<std::size_t>(mapIndexForIcon[static_cast<std::size_t>(std::clamp(mood, 0, last))]);
    // This also stops a negative map entry, which turns into a huge number when made unsigned.
    if (icon >= moodChangeIcons.size()) return;
    if (iconSprite) iconSprite->sprite = moodChangeIcons[icon];
    // The list of touch pictures may be shorter than that of the icons; then the old touch picture
    // stays.
    if (touchSprite && icon < moodChangeTouchs.size()) touchSprite->sprite = moodChangeTouchs[icon];
}

void TileShortCustom::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    // Without a camera the effects are set up with null.
    engine::Entity* camera = CurrentCamera() ? &CurrentCamera()->Owner() : nullptr;
    for (const ObjectEffectTile& effect : effectObjects) effect.Setup(camera);
    if (useMoodChange && iconSprite) iconSprite->SetEnabled(true);
}

void TileShortCustom::SetSize(float sizeX, float sizeY) {
    TileShort::SetSize(sizeX, sizeY);
    // Only the height is scaled by scaleTileY; the width is the tile's own.
    for (const auto& other : resizeWithMainSprite) TovHelpers::SetSize(*other, sizeX, scaleTileY * sizeY);
}

// The position passed in is not used; effects play at EffectPlace().
void TileShortCustom::DoHitEffect(Vec3) {
    if (useMoodChange && iconSprite) iconSprite->SetEnabled(false);
    for (const ObjectEffectTile& effect : effectObjects) effect.Hit(EffectPlace());
    if (isSetalphaTile) sprite->color.a = 0;
}

// It is completed once more, also when the press did not count: themes listen to that.
void TileShortCustom::Hit(Vec3 worldPosition) {
    TileShort::Hit(worldPosition);
    OnHitCompleted();
}

}  // namespace game
