/*
 * Has the result of a round stored as soon as its last note is reached and no active tile is still
 * open, without waiting for the sound to end. Signals of the play core keep the set of settled
 * tiles, and each late frame compares it with the active tiles until the round is stored.
 */
#include "game/session/course/WonRound.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/player/inventory/Counter.h"
#include "game/session/handlers/IPostGameplayHandler.h"

namespace game {

void WonRound::OnEnabled() {
    core_ = GamePlayCore::Instance();
    const auto settle = [this](TileBase& tile, engine::Vec3) { settled_.insert(&tile); };
    Listen(*core_, core_->OnGameStart, {*this, [this](int) {
                                            settled_.clear();
                                            isStored_ = false;
                                        }});
    // Tiles are known by address, so one that is set up again must leave the set, or IsWon() would
    // take it for settled before it is hit.
    Listen(*core_, core_->OnTile_Setup, {*this, [this](TileBase& tile) { settled_.erase(&tile); }});
    Listen(*core_, core_->OnTileHit_Completed, {*this, [this](TileBase& tile) { settled_.insert(&tile); }});
    Listen(*core_, core_->OnTileHit_PointerUp, {*this, settle});
    Listen(*core_, core_->OnShieldHit_Completed, {*this, settle});
}

bool WonRound::IsWon() const {
    return core_->isPlaying && !core_->isEnded && core_->IsLastNoteOfSong() &&
           std::ranges::all_of(core_->activeTiles, [this](const auto& tile) { return settled_.contains(tile.Get()); });
}

void WonRound::OnLateFrame() {
    if (isStored_ || !handler_ || !IsWon()) return;
    // Set before the handler is called; later frames return early until the next game start clears
    // it.
    isStored_ = true;
    if (const auto* awards = StarCrownManager::GetInstance(false)) {
        // The share of the audio played so far, capped at 1 below: 90 of 120 seconds count as
        // 0.75.
        const float progress = core_->accumulatedDeltaTimeCurrentLoop / core_->currentAudioLength;
        TheCounter().countData[std::string(Counter::KeyStar)] = awards->AwardAtRoundEnd(std::min(progress, 1.0f));
    }
    handler_->ProcessResult(*core_);
}

}  // namespace game
