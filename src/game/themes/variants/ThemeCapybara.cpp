/*
 * Gives each lane a figure that moves while its tile is played, and tints the lights by mood. The
 * first frame places and stops the figures and applies mood 0. After that, tile events find their
 * figure through DecorOf, and mood changes recolour the blur, the line pieces and the figures.
 */
#include "game/themes/variants/ThemeCapybara.h"

#include "game/charts/NoteData.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/themes/decor/ThemeCapybaraAnimDecor.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

bool IsHeld(const TileBase& tile) { return tile.noteData && tile.noteData->type == NoteDataType::Multi; }

}  // namespace

void ThemeCapybara::OnEnabled() {
    ReactingTheme::OnEnabled();
    // Large screens switch the background to the FitXY rule; Scale() then applies it.
    if (!scale || !GlobalService::IsLargeScreenDevice()) return;
    scale->scaleRule = ScaleToFillRule::FitXY;
    scale->Scale();
}

void ThemeCapybara::OnFirstFrame() {
    ReactingTheme::OnFirstFrame();
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    for (int lane = 0; const auto& decor : _animDecors) {
        if (core) TovHelpers::SetX(decor->Owner(), core->GetXByLane(lane++));
        decor->Stop();
    }
    ChangeBgMainSprite(0);
}

void ThemeCapybara::ChangeBgMainSprite(int idx) {
    ReactingTheme::ChangeBgMainSprite(idx);
    const auto ofMood = [mood = static_cast<std::size_t>(idx >= 0 && idx < 4 ? idx : 0)](const auto& colors) {
        // Lists may be shorter than four: with three colours, mood 3 gives a default Color.
        return mood < colors.size() ? colors[mood] : engine::Color();
    };
    if (_bottomBlur) _bottomBlur->color = ofMood(_bottomBlurColors);
    for (const auto& piece : _perfectLineSprites) piece->color = ofMood(_perfectLinePhaseColor);
    for (const auto& decor : _animDecors) decor->SetLightEffectColor(ofMood(_capyAnimHilightColors));
}

ThemeCapybaraAnimDecor* ThemeCapybara::DecorOf(const TileBase& tile) const {
    // A tile whose lane has no figure gets null, and the callers then do nothing.
    if (tile.lane < 0 || tile.lane >= std::ssize(_animDecors)) return nullptr;
    return _animDecors[static_cast<std::size_t>(tile.lane)].Get();
}

void ThemeCapybara::OnTileHitStart(TileBase& tile, engine::Vec3) {
    if (auto* decor = DecorOf(tile)) decor->SetLoop(IsHeld(tile));
}

void ThemeCapybara::OnTileHitComplete(TileBase& tile) { ThemeCapybara::OnTileHitEnd(tile, {}); }

void ThemeCapybara::OnTileHitEnd(TileBase& tile, engine::Vec3) {
    // Only held tiles stop their figure here, as only they set it looping.
    if (auto* decor = DecorOf(tile); decor && IsHeld(tile)) decor->Stop();
}

}  // namespace game
