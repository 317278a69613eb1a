#include "game/tiles/special/BigTile.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/time/Clock.h"
#include "game/config/app/GameConfigManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kLanes = 2, kTiles = 1.5f;
constexpr float kMargin = 0.2f;  // seconds after the note's end

}  // namespace

void BigTile::OnCreated() {
    TileBase::OnCreated();
    sprite->SetEnabled(false);  // until it has a note
    if (Singleton::GameConfigManager().IsDevMode())
        MessageBus::Instance().Subscribe(MessageBusType::CreativeThemeChange, {this, &BigTile::OnCreativeThemeChange});
}

// It covers its lane and the next one.
void BigTile::Setup(const NotePtr& note, const Place& place) {
    Place wide = place;
    wide.sizeX *= kLanes;
    wide.sizeY *= kTiles;
    wide.startX += place.sizeX / 2;
    TileBase::Setup(note, wide);
    SetSize(wide.sizeX, wide.sizeY);
    tileSizeY = place.sizeY;  // it is timed and judged like a tile of the usual height
    Owner().SetPosition({startX, startY, Position().z});
    engine::TheTweens().Kill(*sprite);
    sprite->color.a = 1;
    ShowMainSprite();
    if (avtRer) avtRer->Owner().SetActive(false);
    if (objTileLine) objTileLine->SetActive(true);
    tapTime = 0;
    ShowTaps();
    shouldUpdateCountdown = false;
    remainingTime = TimeToTap();
    if (countdownSprite) countdownSprite->fillAmount = 0;
}

void BigTile::UpdateLanePos(int newLane, float x) { TileBase::UpdateLanePos(newLane, x + tileSizeX / kLanes / 2); }

float BigTile::TimeToTap() const { return (noteData->durationScaleApplied + kMargin) / currentScale; }

void BigTile::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    TovHelpers::SetSize(*sprite, sizeX, scaleTileY * sizeY);
    if (fillSprite) TovHelpers::SetSizeX(*fillSprite, sizeX);
    if (feverSprite) TovHelpers::SetSize(*feverSprite, sizeX, scaleTileY * sizeY);
}

// The engine knows boxes of one lane; this one can be touched all over.
void BigTile::SetBoxSize(float sizeX, float sizeY, float offsetY) {
    TileBase::SetBoxSize(std::max(sizeX, contentSize.x), std::max(sizeY, contentSize.y), offsetY);
}

void BigTile::OnHit(const engine::PointerEvent& event) {
    if (GamePlayCore::Instance().IsInFeverMode() && effFeverMode) effFeverMode->SetActive(true);
    Hit(event.press.world);
}

void BigTile::Hit(Vec3 worldPosition) {
    if (isShieldHit) return;
    isEntered = true;
    _positionOnHit = Position();
    if (checkHitTileCustomLogic && !checkHitTileCustomLogic->ShoudBeCountAsHit(*this, worldPosition)) return;
    isHit = true;  // from its first tap on: a later one that does not count, say after a loss, takes nothing back
    DoHitEffect(worldPosition);
    OnTileHit_PointerDown(*this, worldPosition);
    OnHitCompleted();
}

int BigTile::PressRank() const { return isHit && tapTime >= noteData->numberOfTap ? kRankOfHit : kRankOfDue; }

void BigTile::DoHitEffect(Vec3) {
    if (feverSprite) feverSprite->color.a = kHitAlpha;
    tapTime = std::min(tapTime + 1, noteData->numberOfTap);
    ShowTaps();
    shouldUpdateCountdown = true;
    if (particle) particle->Play();
}

void BigTile::ShowTaps() {
    const int wanted = std::max(1, noteData->numberOfTap);
    if (fillSprite) {
        fillSprite->SetEnabled(tapTime > 0);
        fillSprite->size = {fillSprite->Size().x,
                            GetSizeRender().y * static_cast<float>(tapTime) / static_cast<float>(wanted)};
    }
    if (textTapCount) textTapCount->text = std::to_string(noteData->numberOfTap - tapTime);
}

void BigTile::OnFrame() {
    if (!shouldUpdateCountdown || remainingTime < 0 || !GamePlayCore::Instance().isPlaying) return;
    remainingTime -= engine::TheClock().smoothDelta;
    if (countdownSprite) countdownSprite->fillAmount = std::min(1.0f, 1 - remainingTime / TimeToTap());
}

void BigTile::ShowMainSprite() { sprite->SetEnabled(ignoreFeverMess || !feverSprite || !feverSprite->Enabled()); }

void BigTile::OnFeverModeActivate(const Message& message) {
    TileBase::OnFeverModeActivate(message);
    ShowMainSprite();
}

void BigTile::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (!look || !look->tileShortSprite) return;
    sprite->sprite = look->tileShortSprite;
    if (tileSizeX > 0) TovHelpers::SetSize(*sprite, contentSize.x, scaleTileY * contentSize.y);
}

}  // namespace game
