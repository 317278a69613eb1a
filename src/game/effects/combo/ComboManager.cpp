/*
 * Turns judged taps into combo stages and pays bonus points, with words, particles, animation and
 * sound, when a stage is reached. A judgement enters at OnJudged, which either resets the run or
 * updates the streak, passes skipped stages and hands over to CheckLegacyStage or UpdateProgress.
 * Both take their limits from StageRange and move _currentStageIndex on, until ResetProgressBar
 * clears it. Initialize prepares a visual handler's stages, so it has to run after creation and
 * again whenever a theme changes the handler.
 */
#include "game/effects/combo/ComboManager.h"

#include "engine/base/PerRun.h"
#include "engine/base/math/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/sound/Clip.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/effects/Showing.h"
#include "game/effects/combo/CallOutText.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/kit/Singleton.h"
#include "game/kit/media/DSPHelper.h"
#include "game/player/inventory/Counter.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/themes/core/CosmeticController.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kFull = 100;
constexpr FadeAudioData kFadeTapSFXData{0.5f, 0};
constexpr float kFinalTapAudiodBsOffset = -6;  // below the song

}  // namespace

engine::Event<>& ComboManager::OnProgressBarFull() {
    static const engine::PerRun<engine::Event<>> event;
    return *event;
}

void ComboManager::Construct(CosmeticController* cosmeticController, SignalBus* signalBus) {
    _cosmeticController = cosmeticController;
    _signalBus = signalBus;
}

void ComboManager::OnCreated() {
    const FeatureConfig& flags = Singleton::FeatureConfig();
    // With the combo effects on and the call-out off, the object goes inactive before it attaches
    // a listener, so it pays no bonus.
    if (flags.ComboVFXConfig.IsEnabled() && !flags.CallOutTextConfig.IsEnabled()) return Owner().SetActive(false);
    _config = flags.CallOutTextConfig.Config();
    // OnThemeApplied replaces _visualHandler, so the scene's own one is kept to return to and to
    // place copies by.
    _defaultVisualHandler = _visualHandler;
    Initialize();

    GamePlayCore& core = GamePlayCore::Instance();
    Listen<ReviveSignal>(_signalBus, {*this, [this](const ReviveSignal&) { ResetProgressBar(); }});
    Listen<ReplaySignal>(_signalBus, {*this, [this](const ReplaySignal&) { ResetProgressBar(); }});
    Listen<PerfectLineSnapSignal>(_signalBus, {this, &ComboManager::OnPerfectLineSnap});
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &ComboManager::OnJudged});
    Listen(core, core.OnShieldHit_Completed, {*this, [this](TileBase&, engine::Vec3) { ResetProgressBar(); }});
    if (!_cosmeticController) return;
    Listen(*_cosmeticController, _cosmeticController->OnThemeApplied, {this, &ComboManager::OnThemeApplied});
}

// Only in the first frame: the lines are still being placed while the scene is created.
void ComboManager::OnFirstFrame() {
    _yDistanceToPerfectLine = std::abs(Owner().Position().y - GamePlayCore::Instance().perfectLine->Position().y);
}

void ComboManager::Initialize() {
    auto& stages = _visualHandler->_thresholds;
    // UpdateThresholdData pairs rules with stages by position, so the stages need rising order
    // first: the first rule goes to the lowest stage.
    std::ranges::stable_sort(stages, {}, [](const ComboThreshold& stage) { return stage.ThresholdData.threshold; });
    _visualHandler->UpdateThresholdData(_config.ThresholdDatas);
    _visualHandler->StopAllParticles();
    _useProgressBar |= _config.UseProgressBar;
    for (ComboThreshold& stage : stages) {
        auto& [clip, level] = stage.AudioData;
        // Kept in the stage, so a second Initialize of the same handler doesn't measure again.
        // PlaySound dereferences the level and relies on this for a stage with a clip.
        if (clip && !level) level = DSPHelper::CalculateAverageDB(*clip, 0, static_cast<float>(clip->Length()));
    }
}

void ComboManager::OnThemeApplied() {
    engine::Ref<ComboVisualHandler> next = _defaultVisualHandler;
    if (const engine::Ref<ComboVisualHandler> ofTheme = _cosmeticController->GetComboVisualHandler()) {
        // A theme's handler is copied at its first use, and the same copy is found here when the
        // theme returns.
        auto& copy = _visualHandlersDict[ofTheme];
        if (!copy) {
            const engine::Entity& usual = _defaultVisualHandler->Owner();
            engine::Entity& object = engine::Copy(ofTheme->Owner(), usual.Parent());
            object.SetPosition(usual.Position());
            object.SetRotation(usual.Rotation());
            copy = object.Get<ComboVisualHandler>();
        }
        next = copy;
    }
    Show(_defaultVisualHandler, next == _defaultVisualHandler);
    for (const auto& [ofTheme, copy] : _visualHandlersDict) Show(copy, copy == next);
    _visualHandler = next;
    Initialize();
}

// Keeps the distance measured in the first frame. With a distance of 2 and a line at 5 the
// call-out goes to 7, or to 3 if 7 would be too high in the view.
void ComboManager::OnPerfectLineSnap(const PerfectLineSnapSignal& signal) {
    const engine::Vec3 above = signal.SnapWorldPosition + engine::Vec3(0, _yDistanceToPerfectLine, 0);
    const bool isTooHigh = engine::Camera::Main()->WorldToViewport(above).y > _ySnapLimitViewportRange.y;
    TovHelpers::SetY(Owner(), isTooHigh ? signal.SnapWorldPosition.y - _yDistanceToPerfectLine : above.y);
}

// --- counting

void ComboManager::SetValue(float value) {
    _progressValue = std::clamp(value, 0.0f, kFull);
    OnProgressChanged(_progressValue);
}

// Listeners hear OnProgressChanged with 0 before the streak and stage are cleared, and
// OnProgressReset after that.
void ComboManager::ResetProgressBar() {
    SetValue(0);
    _currentStreak = _currentStageIndex = 0;
    OnProgressReset();
}

void ComboManager::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    if (!IsValidComboHit(hit.Hit)) return ResetProgressBar();
    _currentStreak = _useProgressBar ? _currentStreak + 1 : TheCounter().current_perfect_streak;
    // Stage() needs a list that isn't empty: with no stages its index would be -1.
    if (StageCount() == 0) return;
    PassSkippedStages();
    if (_useProgressBar) UpdateProgress();
    else CheckLegacyStage();
}

const ComboThreshold& ComboManager::Stage(int index) const {
    return _visualHandler->_thresholds[static_cast<std::size_t>(std::min(index, StageCount() - 1))];
}

// Has to run before StageRange is asked, so that neither mode stops at a silent stage. If the last
// stages are silent, the index ends at StageCount().
void ComboManager::PassSkippedStages() {
    for (; _currentStageIndex < StageCount() && Stage(_currentStageIndex).ThresholdData.skip; ++_currentStageIndex) {
        OnGradientSkipped();
    }
}

// The run lengths at which a stage begins and is reached.
std::pair<int, int> ComboManager::StageRange(int index) const {
    const int threshold = Stage(index).ThresholdData.threshold;
    // Past the end, stages repeat at a fixed step of at least 1. With 3 stages, a last threshold
    // of 30 and a step of 20, index 3 gives 30 to 50 and index 4 gives 50 to 70.
    if (index >= StageCount()) {
        const int step = std::max(1, engine::Truncate32(_config.HitAfterMaxThreshold));
        const int start = threshold + (index - StageCount()) * step;
        return {start, start + step};
    }
    // A skipped stage leaves its hits to the next one: with thresholds 10, 20 (skipped) and 30,
    // index 2 gives 10 to 30.
    while (--index >= 0) {
        if (!Stage(index).ThresholdData.skip) return {Stage(index).ThresholdData.threshold, threshold};
    }
    return {0, threshold};
}

void ComboManager::CheckLegacyStage() {
    if (_currentStreak < StageRange(_currentStageIndex).second) return;
    const ComboThreshold& stage = Stage(_currentStageIndex++);
    const int bonus = Pay(stage.ThresholdData.bonusPoints);
    // The bonus is already paid here, so the song's last note loses only the call-out.
    if (GamePlayCore::Instance().IsLastNoteOfSong() || !_visualHandler->_callOutText) return;
    if (!stage.Particle) _visualHandler->SetCombo(stage.Sprite, bonus);
    CallOut(stage, bonus);
}

void ComboManager::UpdateProgress() {
    const auto [start, end] = StageRange(_currentStageIndex);
    // In a range of 10 to 30, a streak of 20 gives 50. The divisor stays at 1 or more because two
    // stages may share a threshold.
    SetValue(static_cast<float>(_currentStreak - start) / static_cast<float>(std::max(end - start, 1)) * kFull);
    if (_currentStreak >= end) FillBar();
}

void ComboManager::FillBar() {
    const ComboThreshold& stage = Stage(_currentStageIndex);
    const bool isLastNote = GamePlayCore::Instance().IsLastNoteOfSong();
    // Past the last stage a bar pays _fullBarBonusPoints, except on the song's last note, which
    // pays the last stage's own bonus unless that is skipped. This must be worked out before the
    // index moves on.
    const bool paysItsOwn = _currentStageIndex < StageCount() || (isLastNote && !stage.ThresholdData.skip);
    ++_currentStageIndex;
    const int bonus = Pay(paysItsOwn ? stage.ThresholdData.bonusPoints : _fullBarBonusPoints);
    if (!isLastNote) CallOut(stage, bonus);
    OnProgressBarFull()();
    OnGradientAdvanced();
    SetValue(0);
}

// --- rewarding

int ComboManager::Pay(int bonusPoints) const {
    const auto& feature = Singleton::FeatureConfig().ScoreMultiplier;
    // Rounded to whole points: 33 at a multiplier of 1.1 pays 36.
    const int bonus =
        engine::RoundToInt(static_cast<float>(bonusPoints) * (feature.IsEnabled() ? feature.Config().Multiplier : 1));
    MessageBus::Announce({MessageBusType::BonusScore, bonus});
    return bonus;
}

void ComboManager::CallOut(const ComboThreshold& stage, int bonus) const {
    if (_visualHandler->_callOutText) _visualHandler->_callOutText->SetWords(stage.Words);
    _visualHandler->SetComboParticle(stage.Particle, bonus);
    _visualHandler->PlayAnimation();
    PlaySound(stage);
}

void ComboManager::PlaySound(const ComboThreshold& stage) const {
    const auto& [clip, level] = stage.AudioData;
    if (!_config.SfxEnabled || !clip) return;
    const float songLevel = SongMoods::Instance().GetBGMCurrentAvgdB();
    const bool isMeasured =
        songLevel < 0;  // else a song at full scale would be assumed, and the sound would be deafening
    // A song at -14 dB gives the sound a target of -20 dB.
    const float volume =
        isMeasured ? DSPHelper::CalculateVolumeAdjustment(*level, songLevel + kFinalTapAudiodBsOffset) : 1;
    AudioEffectManager::Instance().PlaySoundOneShot(clip, volume, 1, kFadeTapSFXData);
}

}  // namespace game
