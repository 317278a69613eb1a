#include "game/themes/tiles/TileMoods.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/draw/material/Material.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/player/GlobalService.h"
#include "game/tiles/SpriteGradient.h"

namespace game {

void TileMoodHandler::OnCreated() { messages_.Add(MessageBusType::MoodChange, {this, &TileMoodHandler::OnMoodChange}); }

void TileMoodHandler::OnMoodChange(const Message& message) {
    const int* mood = message.data.Find<int>();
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
        if (renderer && sprites.contains(mood)) renderer->sprite = sprites.at(mood);
    }
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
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
    if (!_spriteRenderer || !_spriteRenderer->material || !_spriteRenderer->sprite) return;
    const engine::Vec2 size = _spriteRenderer->sprite->GetTexture()->Size();
    engine::Material& material = _spriteRenderer->OwnMaterial();
    material.Set("_PaddingPixel", static_cast<float>(padding));
    material.Set("_TextureSizeX", size.x);
    material.Set("_TextureSizeY", size.y);
}

}  // namespace game
