/*
 * Runs a tile that is done with a single tap. Setup sizes and places it for a note, and prepares
 * the perfect and great animations. Hit lets the base decide whether the tap counts, then shows
 * the precision and completes the tile. The usual picture and the fever picture take turns, with
 * ShowHead choosing after each Setup and fever message.
 */
#include "game/tiles/short/TileShort.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/tiles/ParticleEffectPlayer.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileShort::OnCreated() {
    TileBase::OnCreated();
    sprite->SetEnabled(false);  // until it has a note
    // Only developer mode listens for creative themes, so elsewhere the picture is not swapped by
    // message.
    if (!Singleton::GameConfigManager().IsDevMode()) return;
    MessageBus::Instance().Subscribe(MessageBusType::CreativeThemeChange, {this, &TileShort::OnCreativeThemeChange});
}

void TileShort::OnDestroyed() {
    greatAnim.Dispose();
    perfectAnim.Dispose();
}

void TileShort::Setup(const NotePtr& note, const Place& place) {
    TileBase::Setup(note, place);
    SetSize(place.sizeX, place.sizeY);
    Owner().SetPosition({startX, startY, Position().z});
    // Stops a fade left from earlier before the picture is made opaque again.
    engine::TheTweens().Kill(*sprite);
    sprite->color.a = 1;
    ShowHead();
    if (avtRer) avtRer->Owner().SetActive(false);
    if (objTileLine) objTileLine->SetActive(true);
    if (endHitEffect) endHitEffect->SetPosition({endHitEffect->Position().x, GetYTop(), 0});
    // There may be no camera yet; the animations are then set up with null.
    engine::Entity* camera = CurrentCamera() ? &CurrentCamera()->Owner() : nullptr;
    perfectAnim.Setup(camera);
    greatAnim.Setup(camera);
}

// The fever picture takes the place of the usual one.
void TileShort::ShowHead() const { sprite->SetEnabled(ignoreFeverMess || !feverSprite || !feverSprite->Enabled()); }

void TileShort::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    const float height = scaleTileY * sizeY;
    // Only the usual picture takes the size from HeadSize; the fever picture fills the full width
    // and scaled height.
    const Vec2 head = HeadSize(sizeX, height);
    TovHelpers::SetSize(*sprite, head.x, head.y);
    if (isUsePadding) {
        const Vec3 scale = sprite->Owner().LocalScale();
        sprite->Owner().SetLocalScale({scale.x * paddingTile.x, scale.y * paddingTile.y, 0});
    }
    if (feverSprite) TovHelpers::SetSize(*feverSprite, sizeX, height);
    if (centerEffectWhenHit) centerEffectWhenHit->Owner().SetPosition(Position() + Vec3(0, sizeY / 2, 0));
    GetBoundsOfCollider();
}

void TileShort::Hit(Vec3 worldPosition) {
    TileBase::Hit(worldPosition);
    // The base may turn the tap down; then nothing is shown and the tile is not completed.
    if (!isHit) return;
    OnTap();
    OnHitCompleted();
}

// Shows how good it was; the score has a judge of its own.
void TileShort::OnTap() const {
    if (Singleton::FeatureConfig().DefaultTextEffect.IsEnabled()) return;
    const GamePlayCore& core = GamePlayCore::Instance();
    // Measures from the middle of the tile to the line, above or below alike: a tile at 1 with
    // height 2 and a line at 2.5 gives 0.5.
    const HitPrecision hit = core.Judge(std::abs(Position().y + tileSizeY / 2 - core.perfectLine->Position().y));
    if (hit == HitPrecision::PERFECT) perfectAnim.Hit(EffectPlace());
    if (hit == HitPrecision::GREAT) greatAnim.Hit(EffectPlace());
}

TileBase::Vec3 TileShort::EffectPlace() const { return Position() + Vec3(0, tileSizeX / 2, 0); }

void TileShort::DoHitEffect(Vec3 worldPosition) {
    TileBase::DoHitEffect(worldPosition);
    if (feverSprite) feverSprite->color.a = kHitAlpha;
    sprite->color.a = kHitAlpha;
}

void TileShort::Haptic(HitPrecision precision, std::optional<HapticTypeConfig> type) {
    const auto& feature = Singleton::FeatureConfig().NoteHapticFeedBack;
    if (!feature.IsEnabled()) return;
    const NoteHapticCondition wanted = feature.Config().HapticShortNote;
    const bool perfect = wanted == NoteHapticCondition::Perfect && precision == HitPrecision::PERFECT;
    // All passes every precision and Perfect passes only perfect hits; any other setting gives no
    // haptic.
    if (wanted == NoteHapticCondition::All || perfect) PlayHaptic(type);
}

void TileShort::OnFeverModeActivate(const Message& message) {
    // The base goes first, since ShowHead reads whether the fever picture is enabled.
    TileBase::OnFeverModeActivate(message);
    ShowHead();
}

void TileShort::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (!look || !look->tileShortSprite) return;
    sprite->sprite = look->tileShortSprite;
    // The new picture is fitted to the tile's size again; a tile without a width yet gets its size
    // in Setup.
    if (tileSizeX > 0) SetSize(tileSizeX, tileSizeY);
}

}  // namespace game
