/*
 * Turns tile hits into light flashes and figure animations. ReactingTheme subscribes to
 * GamePlayCore when enabled, and its virtual hooks carry each event to the subclass. Mood changes
 * take a second path, through ChangeBgMainSprite, where overrides call their base first and then
 * swap sprites or tints. Themes with a background figure keep a flag and a start time between
 * hits, so that a new tap does not restart a running clip.
 */
#include "game/themes/variants/StageThemes.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "game/charts/NoteData.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/player/GlobalService.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/themes/variants/Decor.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

bool IsHeld(const TileBase& tile) { return tile.noteData && tile.noteData->type == NoteDataType::Multi; }

}  // namespace

void ReactingTheme::OnEnabled() {
    ThemeNormal::OnEnabled();
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    // Without a running core there is nothing to hear, and the theme still works as a plain
    // background.
    if (!core) return;
    // The hooks are virtual, so these member pointers reach the subclass override.
    Listen(*core, core->OnTileHit_PointerDown, {this, &ReactingTheme::OnTileHitStart});
    Listen(*core, core->OnTileHit_Completed, {this, &ReactingTheme::OnTileHitComplete});
    Listen(*core, core->OnTileHit_PointerUp, {this, &ReactingTheme::OnTileHitEnd});
    Listen(*core, core->OnGameEndRound, {this, &ReactingTheme::OnEndRound});
    Listen(*core, core->OnLoseGame, {this, &ReactingTheme::OnRoundOver});
    Listen(*core, core->OnContinueGame, {this, &ReactingTheme::OnContinue});
}

void ReactingTheme::ShowOfMood(const engine::Ref<engine::SpriteRenderer>& renderer, const Sprites& sprites,
                               int mood) const {
    if (!renderer || mapIndexForBg.empty()) return;
    const std::size_t known = std::min(static_cast<std::size_t>(std::max(mood, 0)), mapIndexForBg.size() - 1);
    const auto index = static_cast<std::size_t>(mapIndexForBg[known]);
    // A negative map entry becomes a huge unsigned number in the cast, so this one comparison
    // rejects it too and the old sprite stays.
    if (index < std::min(moodChangeBgs.size(), sprites.size())) renderer->sprite = sprites[index];
}

// --- lights

void ThemeStage::ChangeBgMainSprite(int idx) {
    ReactingTheme::ChangeBgMainSprite(idx);
    ShowOfMood(stageLight, modeChangeStageLights, idx);
}

void ThemeStage::OnTileHitStart(TileBase&, engine::Vec3) {
    if (!stageLight) return;
    // Ends the blink of the previous tap first, or two sequences would pull at the same light.
    blink_.Kill();
    blink_ =
        engine::Sequence().Append(engine::FadeTo(*stageLight, 1, 0.3)).Append(engine::FadeTo(*stageLight, 0.5f, 0.3));
}

void ThemeStageNew::OnEnabled() {
    ReactingTheme::OnEnabled();
    // The light has to start hidden, because OnTileHitStart takes an active light as a flash still
    // under way and ignores the tap.
    SetActiveIfNotNull(backgroundLightVFX, false);
}

void ThemeStageNew::OnTileHitStart(TileBase&, engine::Vec3) {
    // Taps during a flash neither restart nor lengthen it: after one at 0 s, a tap at 0.1 s is
    // dropped and the light still goes out at 0.2 s.
    if (!backgroundLightVFX || backgroundLightVFX->OwnActive()) return;
    backgroundLightVFX->SetActive(true);
    Start(hideBackgroundLightVFX());
}

engine::Routine ThemeStageNew::hideBackgroundLightVFX() {
    co_await engine::Seconds(0.2);
    SetActiveIfNotNull(backgroundLightVFX, false);
}

void ThemeGirl::ChangeBgMainSprite(int idx) {
    ThemeStageNew::ChangeBgMainSprite(idx);
    ShowOfMood(girlSprite, modeChangeGirls, idx);
}

// --- figures

void ThemeCapybara::OnEnabled() {
    ReactingTheme::OnEnabled();
    if (!scale || !GlobalService::IsLargeScreenDevice()) return;
    scale->scaleRule = ScaleToFillRule::FitXY;
    scale->Scale();
}

void ThemeCapybara::OnFirstFrame() {
    ReactingTheme::OnFirstFrame();
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    for (int lane = 0; const auto& decor : _animDecors) {
        // Moves each figure to the x of its lane; list position is lane number, which DecorOf
        // relies on.
        if (core) TovHelpers::SetX(decor->Owner(), core->GetXByLane(lane++));
        decor->Stop();
    }
    // Applies the tints of mood 0 so that the lights have their colours before the first mood
    // change.
    ChangeBgMainSprite(0);
}

void ThemeCapybara::ChangeBgMainSprite(int idx) {
    ReactingTheme::ChangeBgMainSprite(idx);
    // An index outside 0 to 3 falls back to mood 0, so 5 uses colour 0. A list too short for the
    // mood gives a default Color instead of reading past its end.
    const auto ofMood = [mood = static_cast<std::size_t>(idx >= 0 && idx < 4 ? idx : 0)](const auto& colors) {
        return mood < colors.size() ? colors[mood] : engine::Color();
    };
    if (_bottomBlur) _bottomBlur->color = ofMood(_bottomBlurColors);
    for (const auto& piece : _perfectLineSprites) piece->color = ofMood(_perfectLinePhaseColor);
    for (const auto& decor : _animDecors) decor->SetLightEffectColor(ofMood(_capyAnimHilightColors));
}

ThemeCapybaraAnimDecor* ThemeCapybara::DecorOf(const TileBase& tile) const {
    if (tile.lane < 0 || tile.lane >= std::ssize(_animDecors)) return nullptr;
    return _animDecors[static_cast<std::size_t>(tile.lane)].Get();
}

void ThemeCapybara::OnTileHitStart(TileBase& tile, engine::Vec3) {
    // A held tile keeps its figure looping until the tile ends; for others the loop is off.
    if (auto* decor = DecorOf(tile)) decor->SetLoop(IsHeld(tile));
}

// The qualified call skips virtual dispatch, so completing a tile does not run a subclass's
// OnTileHitEnd. The empty position is ignored there.
void ThemeCapybara::OnTileHitComplete(TileBase& tile) { ThemeCapybara::OnTileHitEnd(tile, {}); }

void ThemeCapybara::OnTileHitEnd(TileBase& tile, engine::Vec3) {
    if (auto* decor = DecorOf(tile); decor && IsHeld(tile)) decor->Stop();
}

void ThemeMemeCat2::OnTileHitStart(TileBase& tile, engine::Vec3 position) {
    ThemeCapybara::OnTileHitStart(tile, position);
    // exchange returns the old flag, so only the tap that begins a spin sets the clip and the
    // time.
    if (std::exchange(_isSpinning, true)) return;
    _backgroundCatAnimator->Play("Spinning");
    _lastPointerDownTime = engine::TheClock().time;
}

void ThemeMemeCat2::OnTileHitComplete(TileBase& tile) {
    ThemeCapybara::OnTileHitComplete(tile);
    // No timer ends the spin; a completed tile does. With 2 seconds and a first tap at 10 s, a
    // completion at 11.5 s changes nothing and one at 12.3 s stops it.
    if (engine::TheClock().time - _lastPointerDownTime >= _spinDuration) StopSpinning();
}

void ThemeMemeCat2::StopSpinning() {
    _backgroundCatAnimator->Play("Neutral");
    _isSpinning = false;
}

void ThemeRatDance::OnTileHitStart(TileBase&, engine::Vec3) {
    if (std::exchange(_isDancing, true)) return;
    // The last dance ended by setting the speed to 0, so it must be restored for the clip to move.
    _backgroundRatAnimator->speed = 1;
    _backgroundRatAnimator->Play("Dancing");
    _lastPointerDownTime = engine::TheClock().time;
}

void ThemeRatDance::OnTileHitComplete(TileBase&) {
    if (engine::TheClock().time - _lastPointerDownTime < _danceDuration) return;
    _backgroundRatAnimator->speed = 0;
    _isDancing = false;
}

void ThemeRatDance::SetSessionDone(bool done) {
    _backgroundRatAnimator->SetBool("IsSessionDone", done);
    // Clearing the flag lets the next tap start the dance afresh.
    _isDancing = false;
}

}  // namespace game
