/*
 * Shows the tile that starts a round and hides it once the round begins. Reset or ShowAtLane puts
 * it on a lane and listens for the start; a tap calls StartGame, and the core's OnGameStart then
 * leads to Hide. Whether a tap can start a round is held in one flag shared by all start tiles,
 * not in each tile. In preview mode a tap runs the unlock delegate and never reaches StartGame.
 */
#include "game/gameplay/tiles/TileStart.h"

#include "engine/base/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameInfo.h"
#include "game/effects/EffectPlayer.h"
#include "game/effects/HapticFeedbackController.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/session/AudioEffectManager.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

// One state for all start tiles, so whoever listens to hidden hears of each of them.
struct Shared {
    bool isVisible = false;  // one is up and can start a round
    engine::Event<> hidden;
};
engine::PerRun<Shared> shared;

}  // namespace

engine::Event<>& TileStart::onStartNormal() { return shared->hidden; }

// A fade can have left the picture transparent.
void TileStart::OnEnabled() { sprite->color.a = 1; }
void TileStart::OnFirstFrame() { SwitchStateTile(); }

void TileStart::SwitchStateTile() {
    // The idle effect plays only where a tap would start a round, not in a preview.
    if (!bIsTileForPreviewUnlock && shared->isVisible && _idleFx) _idleFx->Play();
    if (!adsGo || !textUnlock) return;
    adsGo->SetActive(bIsTileForPreviewUnlock);
    textUnlock->SetActive(bIsTileForPreviewUnlock);
}

void TileStart::InitIdleFx(EffectPlayer& effect) {
    _idleFx = effect;
    effect.Owner().SetParent(&Owner());
    // Placed relative to the tile, 2.5 above its origin, so it moves along with it.
    effect.Owner().SetLocalPosition({0, 2.5f, 0});
}

void TileStart::Reset() {
    // Set before the tile is shown, so that taps count from then on.
    shared->isVisible = true;
    ShowAtLane(2);
    if (_idleFx) _idleFx->Play();
}

void TileStart::ShowAtLane(int newLane) {
    GamePlayCore& core = GamePlayCore::Instance();
    Owner().SetActive(true);
    // Removed before it is added: showing the tile twice without hiding it would otherwise call
    // OnGameStart twice.
    core.OnGameStart -= {this, &TileStart::OnGameStart};
    core.OnGameStart += {this, &TileStart::OnGameStart};
    TovHelpers::SetSize(*sprite, core.tileSizeX, core.tileSizeY);
    // Copied after SetSize, so that the gloss gets the new scale.
    if (tileGlossIceRenderer) tileGlossIceRenderer->Owner().SetLocalScale(sprite->Owner().LocalScale());
    SetLane(newLane);
}

void TileStart::SetLane(int newLane) {
    constexpr float kPumpkinStem = 0.5f;
    lane = newLane;
    const bool raised = Singleton::GameInfo().DefaultTheme() == "HALLOWEEN";
    // This one theme stands 0.5 higher: a place of -3.5 becomes -3.
    Owner().SetPosition({GamePlayCore::Instance().GetXByLane(lane), PlaceOfLine() + (raised ? kPumpkinStem : 0), 0});
}

float TileStart::PlaceOfLine() const {
    // With the line at y = -2 and a picture 3 high this gives -3.5. It reads the picture's present
    // bounds, so ShowAtLane sets the size before the lane.
    return GamePlayCore::Instance().perfectLine->Position().y - sprite->WorldBounds().Size().y / 2;
}

void TileStart::ShowRandomLane() {
    LogV2::Log("ShowRandomLane: " + Owner().name);
    ShowAtLane(engine::TheRandom().Int(0, GamePlayCore::MAX_LANE));
}

void TileStart::ToggleInteractableState(bool on) {
    if (shared->isVisible) return;
    FadeTo(*sprite, on ? 1 : 0, 0.3);
    shared->isVisible = on;
}

void TileStart::OnPointerClick(const engine::PointerEvent&) {
    if (bIsTileForPreviewUnlock) {
        if (OnTapUnlockTheme) OnTapUnlockTheme();
        return;
    }
    GamePlayCore& core = GamePlayCore::Instance();
    // StartGame is not even called while the flag is off. If it refuses, the tap is not counted
    // and gives no haptic or sound.
    if (!shared->isVisible || !core.StartGame()) return;
    if (AbtestController::Instance().GetOptionAb("AB_GAMEPLAY_SHIELD_V2") >= 0) core.noteStartClicked = true;
    GlobalService::SetCountSongStart(GlobalService::CountSongStart() + 1);
    HapticFeedbackController::Instance().TileHaptic();
    PlayAfterClickFX();
}

void TileStart::PlayAfterClickFX() { AudioEffectManager::Instance().PlayStartBtnSound(nullptr); }

void TileStart::OnGameStart(int) {
    // The flag is still on while listeners of hidden run, as it is cleared after Hide.
    Hide();
    shared->isVisible = false;
}

void TileStart::Hide() {
    // A hidden tile no longer listens for the start; ShowAtLane subscribes it again.
    GamePlayCore::Instance().OnGameStart -= {this, &TileStart::OnGameStart};
    Owner().SetActive(false);
    shared->hidden();
}

void TileStart::InitForUnlockTheme(engine::Delegate<void()> unlock) {
    OnTapUnlockTheme = std::move(unlock);
    // The mode is set before SwitchStateTile, which reads it to show the unlock signs.
    bIsTileForPreviewUnlock = true;
    SwitchStateTile();
}

void TileStart::HideAdsStateUnlock() {
    bIsTileForPreviewUnlock = false;
    SwitchStateTile();
}

}  // namespace game
