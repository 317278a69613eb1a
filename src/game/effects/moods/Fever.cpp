/*
 * Runs the fever effects through four commands: Setup, Prepare, Display and Hidden.
 * FeverTriggerByMoodChange decides from the mood changes when the fever begins and ends, and
 * FeverController hands the commands on to its pieces. Setup stores in each piece whether the
 * configuration allows it, and Prepare and Display do nothing without that. Prepare has to come
 * before Display, because it activates the objects that Display then starts.
 */
#include "game/effects/moods/Fever.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/themes/core/ThemeServices.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

// A song whose mood map contains this value has its fever during that mood; for other songs the
// changes are counted.
constexpr int kHighestMood = 4;

}  // namespace

void FeverEffectComponentBase::ShowSprites(bool on) const {
    for (const auto& sprite : _spriteRenderers) {
        if (sprite) sprite->SetEnabled(on);
    }
    // The animator is triggered on showing only, after the renderers are on.
    if (on && _animator) _animator->SetTrigger("Play");
}

// --- the screen

void HolderFeverEffectComponent::Setup() {
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    _isEnabled = fever.IsEnabled() && fever.Config().IsEnableScreenEffect;
    for (const auto& system : _particleSystems) {
        if (!system) continue;
        // Inactive children are included because the holder may be hidden now; the particles are
        // to wait for Display, not start when Prepare shows the holder.
        for (auto* particles : system->Owner().GetAllBelow<engine::Particles>(engine::Inactive::Include))
            particles->playsAtOnce = false;
    }
    Hidden();
}

void HolderFeverEffectComponent::Prepare() {
    if (_isEnabled) Show(_holder, true);
}

void HolderFeverEffectComponent::Display() {
    if (!_isEnabled) return;
    ShowSprites(true);
    for (const auto& particles : _particleSystems) {
        if (particles) particles->Play();
    }
}

// Does not ask _isEnabled, so that Setup can also clear away an effect that is switched off.
void HolderFeverEffectComponent::Hidden() {
    Show(_holder, false);
    for (const auto& particles : _particleSystems) StopAndClear(particles);
    ShowSprites(false);
}

// --- the line

void PerfectLineFeverEffectComponent::Setup() {
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    _isEnabled = fever.IsEnabled() && fever.Config().IsEnablePerfectLine;
    Hidden();
}

// Centres the line between the two edges and scales it to span them: edges at -3 and 3 and a
// sprite 4 wide give x 0 and scale 6 / 4 = 1.5. If an anchor or the sprite is missing, the
// placement stays as it is.
void PerfectLineFeverEffectComponent::FitToLanes() const {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (!core.perfectLine || !core.left || !core.right || !_perfectLine->sprite) return;
    const float left = core.left->Position().x, right = core.right->Position().x;
    // Supplies the height and depth; x is replaced right after.
    Owner().SetPosition(core.perfectLine->Position());
    TovHelpers::SetX(Owner(), (left + right) / 2);
    const float scale = (right - left) / _perfectLine->Size().x;
    Owner().SetLocalScale({scale, scale, 1});
}

void PerfectLineFeverEffectComponent::OnEnabled() {
    if (!Singleton::FeatureConfig().PerfectLineGuideline.IsEnabled()) return;
    Listen<PerfectLineSnapSignal>(_signalBus, {*this, [this](const PerfectLineSnapSignal& signal) {
                                                   // Only the height follows the snap; x and scale stay
                                                   // as FitToLanes left them.
                                                   TovHelpers::SetY(Owner(), signal.SnapWorldPosition.y);
                                               }});
}

// Placed only now: while it was hidden it did not hear the line move.
void PerfectLineFeverEffectComponent::Prepare() {
    if (!_isEnabled) return;
    Owner().SetActive(true);
    FitToLanes();
    // Active but not yet drawn, since the renderers wait for Display.
    _perfectLine->SetEnabled(false);
    ShowSprites(false);
}

void PerfectLineFeverEffectComponent::Display() {
    if (!_isEnabled || !Owner().OwnActive()) return;  // unprepared, it would leave the field without any line
    // Makes the ordinary line give way to this one; Hidden announces true to bring it back.
    MessageBus::Announce({MessageBusType::PerfectLineEnableStateChange, false});
    _perfectLine->SetEnabled(true);
    ShowSprites(true);
}

// Runs from Setup as well, so the ordinary line is announced as on even where this effect is
// disabled.
void PerfectLineFeverEffectComponent::Hidden() {
    Owner().SetActive(false);
    _perfectLine->SetEnabled(false);
    ShowSprites(false);
    MessageBus::Announce({MessageBusType::PerfectLineEnableStateChange, true});
}

// --- all of it

void FeverController::OnFirstFrame() {
    Setup();
    // Endless play begins without a fever left over from before.
    Listen(MessageBusType::GameplayEndlessStart, {*this, [this](const Message&) { Hidden(); }});
}

// Taking the command as a member pointer lets one loop serve them all and pass over empty pieces.
void FeverController::Control(void (FeverEffectComponentBase::*command)()) const {
    for (const auto& piece : _effectComponents) {
        if (piece) (*piece.*command)();
    }
}

void FeverController::TriggerFever() const {
    const std::string theme = _themeManager ? _themeManager->GetCurrentThemeID() : "";
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    // Feature and theme are checked before Display alone; Prepare is a separate call that does not
    // pass through here.
    if (!fever.IsEnabled()) return LogV2::Log("[FeverController] Fever mode is disabled. Skipping effect trigger.");
    if (fever.Config().IsThemeExcluded(theme)) {
        return LogV2::Log("[FeverController] Current theme " + theme +
                          " is excluded from fever effect. Skipping effect trigger.");
    }
    LogV2::Log("[FeverController] Fever effect triggered!");
    Display();
}

void FeverTriggerByMoodChange::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(MessageBusType::MoodChange, {this, &FeverTriggerByMoodChange::OnMoodChange});
    Listen(core, core.OnReadyToPlay, {this, &FeverTriggerByMoodChange::Rewind});
}

// A song that is begun anew halfway would otherwise go on counting, and have its fever too early.
void FeverTriggerByMoodChange::Rewind() {
    _moodChangedCount = 0;
    // Forgets the last code, so that a song beginning with the same mood again is still heard as a
    // change.
    _lastMoodChangeCode = -1;
    _feverController->Hidden();
}

void FeverTriggerByMoodChange::OnMoodChange(const Message& message) {
    const int* code = message.data.Find<int>();
    // Drops messages without a code and repeats of the last one; the exchange stores the new code
    // in the same step.
    if (!code || std::exchange(_lastMoodChangeCode, *code) == *code) return;
    const auto& moods = GamePlayCore::Instance().MoodMap();
    if (std::ranges::count(moods, kHighestMood, &TimedMood::second) == 0) return CountChange();
    if (*code != kHighestMood) return _feverController->Hidden();
    // Prepare comes first, because the line refuses Display while its object is inactive.
    _feverController->Prepare();
    _feverController->TriggerFever();
}

// Fires one change after the count has passed the map's size. With a map of three, the first
// change hides the fever, the third prepares it at count 2, and the fourth triggers it at count 3
// and resets the count, so that the fifth hides it again.
void FeverTriggerByMoodChange::CountChange() {
    if (_moodChangedCount == 0) _feverController->Hidden();
    const auto changes = static_cast<int>(GamePlayCore::Instance().MoodMap().size());
    // Comes after the hiding above, since with a map of one entry both fall on the same change.
    if (_moodChangedCount == changes - 1) _feverController->Prepare();
    // The count goes up here even when the method returns.
    if (_moodChangedCount++ != changes) return;
    _feverController->TriggerFever();
    _moodChangedCount = 0;
}

}  // namespace game
