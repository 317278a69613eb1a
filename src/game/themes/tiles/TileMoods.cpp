/*
 * Gives tiles the sprites and gradient colours of the mood. Handlers subscribe on creation; from
 * then on a mood message goes straight to Apply, while each enabling starts a delayed catch-up
 * with the global mood. The two share _isInitialized, by which a message that arrives during the
 * delay makes the catch-up needless.
 */
#include "game/themes/tiles/TileMoods.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/player/GlobalService.h"
#include "game/tiles/SpriteGradient.h"

namespace game {

void TileMoodHandler::OnCreated() { messages_.Add(MessageBusType::MoodChange, {this, &TileMoodHandler::OnMoodChange}); }

void TileMoodHandler::OnMoodChange(const Message& message) {
    const int* mood = message.data.Find<int>();
    // A message without an int does not count as a new mood, so a waiting catch-up still applies
    // the global one.
    if (!mood) return;
    _isInitialized = true;
    Apply(*mood);
}

engine::Routine TileMoodHandler::CatchUp() {
    _isInitialized = false;
    co_await engine::Seconds(_delayTime);
    if (!_isInitialized) Apply(GlobalService::Instance().bgIdxMoodChange);
}

void TileVisualOnMoodChangeHandler::Apply(int mood) const {
    for (const auto& [renderer, sprites] : _tileSpriteMoodMapping) {
        // Asked first, because at() throws for a mood that has no entry.
        if (renderer && sprites.contains(mood)) renderer->sprite = sprites.at(mood);
    }
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    // Comes after the sprites have changed, and only for a tile that has a note.
    if (core && _tileBase && _tileBase->noteData) _tileBase->SetSize(core->tileSizeX, core->tileSizeY);
}

void TileGradientOnMoodChangeHandler::OnCreated() {
    TileMoodHandler::OnCreated();
    Apply(GlobalService::Instance().bgIdxMoodChange);
}

void TileGradientOnMoodChangeHandler::Apply(int mood) const {
    for (const auto& [gradient, colors] : _gradientMoodMappings) {
        if (!gradient || !colors.contains(mood)) continue;
        gradient->SetColorAndApply(colors.at(mood).top, colors.at(mood).bottom);
    }
}

void InnerSpriteOutline::AddTexturePadding() {
    if (!_spriteRenderer) _spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    // A padding of 0 is passed on like any other width.
    if (_spriteRenderer && padding >= 0) _spriteRenderer->values.Set("_PaddingPixel", static_cast<float>(padding));
}

}  // namespace game
