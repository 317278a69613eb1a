/*
 * Reacts to mood, fever colour, star and toggle messages by switching scene objects on and off. A
 * mood number becomes an index into moodEffect; a changed index plays the transition, and the
 * index is kept in idxBck. The fever colour handler uses the same field to remember what it hid
 * and to bring it back, so both handlers must keep it in step. Dark themes bypass the ordinary
 * mood effects and the star effects.
 */
#include "game/effects/moods/MoodChangeController.h"

#include "engine/base/text/Text.h"
#include "engine/motion/animators/Animator.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/Singleton.h"
#include "game/themes/backgrounds/MoodChangeTransition.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/themes/core/ThemeServices.h"

namespace game {
namespace {

constexpr const char* ANIM_TRANS = "effect";
// The effect index is the mood less one, so mood 4 belongs to index 3.
constexpr int kChorus = 4, kChorusEffect = 3;
// Both are negative, so neither can be mistaken for an index into moodEffect.
constexpr int kNothingToRestore = -1, kInitialWasHidden = -2;

}  // namespace

void MoodChangeController::Construct(SignalBus* signalBus, IThemeManager* themeManager) {
    _signalBus = signalBus;
    _themeManager = themeManager;
}

std::string MoodChangeController::ThemeId() const { return _themeManager ? _themeManager->GetCurrentThemeID() : ""; }
bool MoodChangeController::IsDark() const { return _themeManager && _themeManager->IsDarkTheme(ThemeId()); }

void MoodChangeController::OnCreated() {
    if (anim) anim->speed = 1;
    if (const AbtestController& tests = AbtestController::Instance(); tests.GetOptionAb("AB_FEVER_MODE5") >= 0) {
        // The option counts only if it splits into exactly two parts: "x|off" makes the fever
        // colour ignored, "x|on" does not, and a lone "x" leaves the default.
        const auto parts = engine::Split(tests.GetDataOptionAb("AB_FEVER_MODE5"), "|");
        if (parts.size() == 2) ignoreFeverMess = parts[1] != "on";
    }
    ShowOnly(starEffect, -1);
    // Trimmed and in upper case, so the comparison disregards case and outer spaces.
    const std::string theme = engine::ToUpper(engine::Trim(ThemeId()));
    Show(initialMoodChange, theme == "HALLOWEEN" || theme == "NEW_DEFAULT");
}

void MoodChangeController::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Show(_moodEffectParent, core.GetVFXState(VfxId::MoodEffect));
    Show(_bgEffect, core.GetVFXState(VfxId::BGEffect));
    // The two toggles above are applied first, so they hold even when nothing is listened to.
    if (Singleton::OffloadFeaturesManager().IsIncludedAndEnabled(OffloadFeatureType::ProgressiveMoodVFX)) return;
    Listen(MessageBusType::MoodChange, {this, &MoodChangeController::OnMoodChange});
    Listen(MessageBusType::GameplayEndlessStart, {*this, [this](const Message&) { Show(moodFever, false); }});
    Listen(MessageBusType::FeverModeColor, {this, &MoodChangeController::OnFeverColor});
    Listen(MessageBusType::CreativeThemeChange, {this, &MoodChangeController::OnCreativeThemeChange});
    Listen(StarCrownManager::onStarChange(), {this, &MoodChangeController::OnStarChange});
    Listen(core, core.OnChangeCurrentScale, {*this, [this](float speed) {
                                                 if (anim) anim->speed = speed;
                                             }});
    Listen<VfxToggleSignal>(_signalBus, {this, &MoodChangeController::OnVfxToggle});
}

// True for the chorus index alone, and only with a moodFever object, the feature and its
// background enabled, and a theme that is not excluded.
bool MoodChangeController::FeverCovers(int effect) const {
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    return effect == kChorusEffect && moodFever && fever.IsEnabled() && fever.Config().IsEnableBackground &&
           !fever.Config().IsThemeExcluded(ThemeId());
}

void MoodChangeController::OnMoodChange(const Message& message) {
    const int* mood = message.data.Find<int>();
    if (!mood) return;
    const bool isInFever = GamePlayCore::Instance().IsInFeverMode();
    if (IsDark()) {
        Show(initialMoodChange, false);
        if (*mood != kChorus || !FeverCovers(kChorusEffect)) return;
        ShowOnly(moodEffect, -1);
        idxBck = kChorusEffect;
        return;
    }
    if (*mood == 0) {
        ShowOnly(moodEffect, -1);
        // The first mood 0 just clears the flag. Later ones play the transition if an index other
        // than 0 was stored and no fever is on.
        if (!std::exchange(firstTimePlay, false) && idxBck != 0 && !isInFever) PlayTransitionEffect(true);
        idxBck = 0;
        return;
    }
    if (*mood > 0) Show(initialMoodChange, false);
    // With 3 effects, mood 2 gives index 1 and mood 5 is capped to index 2. A negative mood gives
    // 0.
    const int effect = std::max(0, std::min(*mood, static_cast<int>(moodEffect.size())) - 1);
    // During a fever that is not ignored the objects stay untouched, but idxBck is still updated
    // below, so the end of the fever brings back the effect of the latest mood.
    if (ignoreFeverMess || !isInFever) {
        if (effect != idxBck) PlayTransitionEffect(true);
        if (!FeverCovers(effect)) Show(moodFever, false);
        ShowOnly(moodEffect, FeverCovers(effect) ? -1 : effect);
    }
    idxBck = effect;
    if (moodChangeTransition) moodChangeTransition->RunTransitionEffect();
}

// Without particles, a request for them falls back to the animator's trigger.
void MoodChangeController::PlayTransitionEffect(bool isPlayAnimation) const {
    if (!isPlayAnimation && particleTransition) particleTransition->Play();
    else if (anim) anim->SetTrigger(ANIM_TRANS);
}

// A colour hides what is on view and notes its index; the default colour shows that index again.
// If effect 2 was active, idxBck becomes 2 and effect 2 returns. A hidden initialMoodChange is
// noted as -2, which fails the index check, so it does not return.
void MoodChangeController::OnFeverColor(const Message& message) {
    const auto* color = message.data.Find<engine::Color>();
    if (ignoreFeverMess || !color) return;
    if (*color == engine::Color{}) {  // the fever is over
        if (IsIndexOf(idxBck, moodEffect)) Show(moodEffect[static_cast<std::size_t>(idxBck)], true);
        else idxBck = kNothingToRestore;
    } else if (initialMoodChange && initialMoodChange->OwnActive()) {
        Show(initialMoodChange, false);
        idxBck = kInitialWasHidden;
    } else {
        const auto shown =
            std::ranges::find_if(moodEffect, [](const auto& effect) { return effect && effect->OwnActive(); });
        idxBck = shown == moodEffect.end() ? kNothingToRestore : static_cast<int>(shown - moodEffect.begin());
        if (shown != moodEffect.end()) Show(*shown, false);
    }
}

// Star 1 maps to index 0, and numbers outside the list are ignored. Effects of earlier stars are
// not hidden here, so they add up.
void MoodChangeController::OnStarChange(int star, bool) {
    if (IsDark() || !IsIndexOf(star - 1, starEffect)) return;
    PlayTransitionEffect(false);
    Show(starEffect[static_cast<std::size_t>(star - 1)], true);
}

void MoodChangeController::OnVfxToggle(const VfxToggleSignal& signal) {
    if (signal.VfxId == VfxId::MoodEffect) Show(_moodEffectParent, signal.IsActive);
    if (signal.VfxId == VfxId::BGEffect) Show(_bgEffect, signal.IsActive);
}

// Only developers' tools announce this.
void MoodChangeController::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (look && !look->enableMoodChangeTransitionFX) Show(moodChangeTransition, false);
}

}  // namespace game
