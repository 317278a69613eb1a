#include "game/devtools/player/ScriptedPlayer.h"

#include <fmt/format.h>

#include "engine/draw/Camera.h"
#include "engine/host/Journal.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/LaneKeys.h"
#include "game/gameplay/tiles/TileGesture.h"

namespace game {
namespace {

constexpr float kTap = 0.045f;   // seconds that a finger stays down
constexpr float kDrum = 0.115f;  // from one tap to the next on a tile that wants many
constexpr float kInSight = 6;    // units above the line

void Tell(const TileBase& tile, const char* what) {
    engine::TheJournal().Note("player", fmt::format("{} {}", tile.GetType().name, what));
}

}  // namespace

void ScriptedPlayer::OnCreated() {
    core_ = GamePlayCore::Instance();
    core_->OnTile_Setup += {this, &ScriptedPlayer::OnTileSetUp};
    core_->OnTileHit_Completed += {this, &ScriptedPlayer::OnCompleted};
    core_->OnGameEndTileGoOutOfScreen += {this, &ScriptedPlayer::OnLost};
}

void ScriptedPlayer::OnTileSetUp(TileBase& tile) {
    seen_.erase(tile);
    pressed_.erase(tile);
    leftAlone_.erase(tile);
}

void ScriptedPlayer::OnCompleted(TileBase& tile) {
    Tell(tile, leftAlone_.contains(tile) ? "missed" : "done");  // a tile that was let go by may still end by itself
}

void ScriptedPlayer::OnLost(TileBase& tile) {
    Tell(tile, "missed");
    leftAlone_.clear();
}

// What it reports now is felt in the next frame, before the field moves on.
void ScriptedPlayer::OnLateFrame() {
    std::erase_if(fingers_, [this](Finger& finger) { return !GoOn(finger); });
    ChangeThumbs();
    if (!core_->isPlaying || core_->isEnded) return;
    for (const auto& tile : core_->activeTiles) {
        if (!tile->isHit) Watch(*tile);
    }
}

void ScriptedPlayer::Watch(TileBase& tile) {
    const float above = tile.Position().y + tile.tileSizeY / 2 - core_->perfectLine->Position().y;
    if (above < kInSight && seen_.insert(tile).second) {
        Tell(tile, "waiting");
        if (std::erase(misses, tile.GetType().name) > 0) leftAlone_.insert(tile);
    }
    const bool hasFinger = std::ranges::any_of(fingers_, [&](const Finger& finger) { return finger.tile == &tile; });
    const float halfAStep = core_->currentCameraSpeed * std::min(engine::TheClock().delta, 0.03f) / 2;
    const bool hasStopped = tile.Owner().IsBelow(core_->Rig());
    const bool isDue = above <= early + halfAStep || hasStopped;
    if (isDue && !hasFinger && !leftAlone_.contains(tile)) Press(tile);
}

void ScriptedPlayer::Press(TileBase& tile) {
    // There is one finger for each lane. One that still holds a tile is lifted first, and presses with the next frame.
    const auto busy = std::ranges::find(fingers_, tile.lane, &Finger::lane);
    if (busy != fingers_.end()) {
        Touch(*busy, false);
        fingers_.erase(busy);
        return;
    }
    const NoteDataType kind = tile.noteData->type;
    const bool wantsMany = kind == NoteDataType::Spam || kind == NoteDataType::Big_Tile;
    if (!pressed_.insert(tile).second && !wantsMany) {
        Tell(tile, "pressed again");
        ++lostTaps;
    }
    const float y = core_->perfectLine->Position().y + early;
    const engine::Vec2 place(core_->cam->WorldToScreen({tile.GetPosXByY(y), y, 0}));
    const Finger& finger =
        fingers_.emplace_back(tile, tile.lane, place, tile.Position().y - y + core_->Rig().Position().y);
    Touch(finger, true);
    if (!inOneFrame || tile.noteData->duration > 0) return;
    Follow(finger);
    Touch(finger, false);
}

// A key's finger does that by itself.
void ScriptedPlayer::Follow(const Finger& finger) const {
    if (!usesKeys) engine::TheInput().ReportMove(SourceOf(finger), TileGesture(*finger.tile, finger.pressed));
}

bool ScriptedPlayer::GoOn(Finger& finger) const {
    const TileBase* tile = finger.tile && finger.tile->Active() ? finger.tile.Get() : nullptr;
    const bool wasTapping = finger.seconds < kTap;
    finger.seconds += engine::TheClock().unscaledDelta;
    const bool isTapping = finger.seconds < kTap;
    if (wasTapping && !isTapping && finger.tile) Tell(*finger.tile, "touched");
    if (tile) Follow(finger);
    if (isTapping) return true;

    if (tile && tile->isHit && tile->noteData->duration > 0) {
        const float part = PartHeld(finger);
        if (part >= 0.5f && !std::exchange(finger.isHalfWay, true)) Tell(*tile, "half held");
        if (part < holds && !core_->isEnded) return true;
    }
    Touch(finger, false);
    return tile && !tile->isHit && finger.seconds < kDrum;
}

float ScriptedPlayer::PartHeld(const Finger& finger) const {
    return (core_->Rig().Position().y - finger.foot) / finger.tile->ContentSize().y;
}

// The first thumb lifts a frame after the other one has come down.
void ScriptedPlayer::ChangeThumbs() {
    for (std::size_t i = 0, count = fingers_.size(); i < count && !usesKeys; ++i) {
        Finger& first = fingers_[i];
        const bool holds = first.tile && first.tile->isHit && first.tile->noteData->duration > 0;
        if (!holds || first.isOtherThumb || PartHeld(first) < changes) continue;
        Finger other = first;
        other.isOtherThumb = true;
        engine::TheInput().ReportDown(SourceOf(other), TileGesture(*other.tile, other.pressed));
        first.tile = nullptr;
        fingers_.push_back(other);
    }
}

engine::FingerSource ScriptedPlayer::SourceOf(const Finger& finger) {
    return {engine::FingerSource::Is::Script, (finger.isOtherThumb ? 200 : 100) + finger.lane};
}

void ScriptedPlayer::Touch(const Finger& finger, bool down) const {
    engine::Input& input = engine::TheInput();
    if (usesKeys) input.ReportKey(LaneKeys::kKeys.at(static_cast<std::size_t>(finger.lane)), down);
    else if (down) input.ReportDown(SourceOf(finger), finger.pressed);
    else input.ReportUp(SourceOf(finger));
}

}  // namespace game
