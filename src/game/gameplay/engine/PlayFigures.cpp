#include "game/gameplay/engine/PlayFigures.h"

#include <fmt/format.h>

#include "engine/host/Journal.h"
#include "engine/sound/AudioSource.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/inventory/Counter.h"

namespace game {

void PlayFigures::OnEnabled() {
    core_ = GamePlayCore::Instance();
    Listen(*core_, core_->OnGameStart, {this, &PlayFigures::OnGameStart});
    Listen(*core_, core_->OnGameEndRound, {this, &PlayFigures::OnGameEndRound});
}

void PlayFigures::OnGameStart(int) {
    tiles = 0;
    farthestOff = 0;
    soundOff = 0;
    before_ = core_->elapsedTime;
}

void PlayFigures::OnLateFrame() {
    if (!core_->isPlaying) return;
    for (const auto& tile : core_->activeTiles) Measure(*tile);
    before_ = core_->elapsedTime;
    if (core_->source->Playing()) {
        const double heard = core_->Sound().GetAudioTime() - core_->DelaySync();
        soundOff += (std::abs(heard - core_->elapsedTime) - soundOff) * 0.01;
    }
}

// Its note fell between this frame and the last one.
void PlayFigures::Measure(const TileBase& tile) {
    const double due = tile.noteData->timeAppearScaleApplied / core_->CurrentScale();
    if (due <= before_ || due > core_->elapsedTime) return;
    ++tiles;
    if (tile.Owner().IsBelow(core_->Rig())) return;  // it has stopped on the screen, as one to drum on does
    const float now = tile.Position().y + tile.tileSizeY / 2 - core_->syncLine->Position().y;
    farthestOff =
        std::max(farthestOff, std::abs(now + static_cast<float>(core_->Speed().Distance(due, core_->elapsedTime))));
}

void PlayFigures::OnGameEndRound(int) {
    if (!engine::TheJournal().On()) return;
    engine::TheJournal().Note(
        "play", fmt::format("{} tiles, {} perfect; {:.3f} units off the line, sound {:.1f} ms off the notes", tiles,
                            TheCounter().perfect, farthestOff, soundOff * 1000));
}

}  // namespace game
