/*
 * Brings a tile's look in line with the mood by two ways: messages apply theirs at once, and every
 * enabling applies the global mood after a short delay. Derived handlers supply only Apply.
 */
#include "game/themes/tiles/TileVisualOnMoodChangeHandler.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/player/GlobalService.h"

namespace game {

void TileMoodHandler::OnCreated() { messages_.Add(MessageBusType::MoodChange, {this, &TileMoodHandler::OnMoodChange}); }

void TileMoodHandler::OnMoodChange(const Message& message) {
    const int* mood = message.data.Find<int>();
    if (!mood) return;
    _isInitialized = true;
    Apply(*mood);
}

engine::Routine TileMoodHandler::CatchUp() {
    // Cleared before the wait, so that only a message that arrives during it can cancel the
    // catch-up below.
    _isInitialized = false;
    co_await engine::Seconds(_delayTime);
    if (!_isInitialized) Apply(GlobalService::Instance().bgIdxMoodChange);
}

void TileVisualOnMoodChangeHandler::Apply(int mood) const {
    for (const auto& [renderer, sprites] : _tileSpriteMoodMapping) {
        if (renderer && sprites.contains(mood)) renderer->sprite = sprites.at(mood);
    }
    // Sprites are exchanged even without a running game; only the fitting needs its core.
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (core && _tileBase && _tileBase->noteData) _tileBase->SetSize(core->tileSizeX, core->tileSizeY);
}

}  // namespace game
