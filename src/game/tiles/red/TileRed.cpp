/*
 * Runs a red tile that breaks at one tap and disappears during fever. Setup readies it for a note,
 * and SetCorrectState then shows or hides it according to isFeverMode_, which fever messages keep
 * current. Hit completes the tile, while ShieldHit only shows the effect and reports it.
 */
#include "game/tiles/red/TileRed.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/audio/AudioEffectManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileRed::OnCreated() {
    TileBase::OnCreated();
    sprite->SetEnabled(false);  // until it has a note
    MessageBus::Instance().Subscribe(MessageBusType::FeverModeColor, {this, &TileRed::OnFeverModeActivate});
    // A tile created in the middle of fever has missed the message that began it, so it asks.
    isFeverMode_ = GamePlayCore::Instance().IsInFeverMode();
}

void TileRed::Setup(const NotePtr& note, const Place& place) {
    TileBase::Setup(note, place);
    SetSize(place.sizeX, place.sizeY);
    if (particle) particle->Clear();
    Owner().SetPosition({startX, startY, Position().z});
    // A fade still running from earlier would go on changing the alpha set next.
    engine::TheTweens().Kill(*sprite);
    sprite->color.a = 1;
    SetCorrectState();
}

void TileRed::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    TovHelpers::SetSize(*sprite, sizeX, scaleTileY * sizeY);
}

// Picture and hitbox change together, so a hidden tile cannot be touched.
void TileRed::SetCorrectState() {
    sprite->SetEnabled(!isFeverMode_);
    SetEnableHitbox(!isFeverMode_);
}

void TileRed::OnFeverModeActivate(const Message& message) {
    if (ignoreFeverMess) return;
    isFeverMode_ = IsFeverColor(message);
    SetCorrectState();
}

void TileRed::Hit(Vec3 worldPosition) {
    isHit = isEntered = true;
    isShieldHit = false;
    _positionOnHit = Position();
    DoHitEffect(worldPosition);
    // Listeners hear of the press before the tile is completed.
    OnTileHit_PointerDown(*this, worldPosition);
    PlayHaptic(HapticTypeConfig::MediumImpact);
    AudioEffectManager::Instance().PlayBreakNote();
    OnHitCompleted();
}

void TileRed::ShieldHit(Vec3 worldPosition) {
    isShieldHit = true;
    DoHitEffect(worldPosition);
    OnShieldHit(*this, worldPosition);
}

void TileRed::DoHitEffect(Vec3) {
    sprite->color.a = 0.2f;
    if (particle) particle->Play();
}

}  // namespace game
