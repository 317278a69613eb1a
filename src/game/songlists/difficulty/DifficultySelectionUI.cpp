#include "game/songlists/difficulty/DifficultySelectionUI.h"

#include "engine/base/types/Type.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"
#include "engine/sound/Clip.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/difficulty/DifficultySelectButton.h"

namespace game {

using namespace engine;

namespace {

constexpr double kBeforeReveal = 0.15, kBetweenButtons = 0.35, kSelection = 1;

// A button's animator brings it in from alpha 0; one without is just there.
void SetRevealed(Entity& button, bool on) {
    button.SetActive(true);
    Animator* animator = button.Get<Animator>();
    if (animator) animator->SetEnabled(on);
    CanvasGroup& group = button.GetOrAdd<CanvasGroup>();
    group.alpha = on && !animator ? 1 : 0;
    group.blocksTouches = on;
}

void PlayOnce(Ref<Clip> clip) {
    if (clip) AudioEffectManager::Instance().PlaySoundOneShot(clip);
}

}  // namespace

void DifficultySelectionUI::Setup(const SongPtr& currentDifficulty, const SongList& difficulties,
                                  bool showEndlessModeButton, Action onButtonPressed,
                                  Delegate<void(const SongPtr&)> onDifficultySelected, Action onEndlessModeSelected) {
    reveal_.End();
    selection_.End();
    isProcessingClick_ = false;
    useWideVersion_ = difficulties.empty();
    if (_songPlayParticle) _songPlayParticle->Owner().SetActive(false);  // may still run from the last choice
    for (const Ref<DifficultySelectButton>& button : _buttons) button->Owner().SetActive(false);
    shown_.clear();

    const auto offer = [&](Ref<DifficultySelectButton> button, const SongPtr& song, bool isEndless, Action report) {
        const auto tapped = [=, this](const SongPtr&) {
            OnButtonPressed(onButtonPressed);
            if (!std::exchange(isProcessingClick_, true))
                selection_ = StartStep(PlaySongSelectedAnimation(button, report));
        };
        button->Owner().SetActive(false);
        button->Setup(song, static_cast<int>(shown_.size()), {*this, tapped}, isEndless, useWideVersion_);
        if (!isEndless || showEndlessModeButton) shown_.push_back(button);
    };
    if (_endlessModeButton) offer(_endlessModeButton, currentDifficulty, true, onEndlessModeSelected);
    for (std::size_t i = 0; i < std::min(_buttons.size(), difficulties.size()); ++i) {
        offer(_buttons[i], difficulties[i], false, [onDifficultySelected, song = difficulties[i]] {
            if (onDifficultySelected) onDifficultySelected(song);
        });
    }
    reveal_ = StartStep(Reveal());
}

void DifficultySelectionUI::OnButtonPressed(const Action& action) const {
    if (action && !isProcessingClick_) action();
}

Routine DifficultySelectionUI::Reveal() {
    for (const Ref<DifficultySelectButton>& button : shown_) SetRevealed(button->Owner(), playedOpenAnimation_);
    if (playedOpenAnimation_) co_return;
    co_await Seconds(kBeforeReveal);
    for (std::size_t i = 0; i < shown_.size(); ++i) {
        SetRevealed(shown_[i]->Owner(), true);
        PlayOnce(_buttonAppearAudioClip);
        co_await Seconds(kBetweenButtons);
    }
    playedOpenAnimation_ = true;
}

Routine DifficultySelectionUI::PlaySongSelectedAnimation(Ref<DifficultySelectButton> chosen, Action onComplete) {
    reveal_.End();
    PlayOnce(_songSelectedAudioClip);
    for (const Ref<DifficultySelectButton>& button : shown_) {
        // Only invisible, so that the chosen button stays where it is.
        if (button != chosen) SetRevealed(button->Owner(), false);
    }
    co_await NextFrame();
    if (_songPlayParticle) {
        Entity& burst = _songPlayParticle->Owner();
        burst.SetPosition(RectBox::Need(chosen->Owner()).WorldCenter());
        burst.SetLocalScale({useWideVersion_ ? 130 : 100, 100, 100});
        burst.SetActive(true);
        _songPlayParticle->Restart();
    }
    if (auto* animator = chosen->Owner().Get<Animator>()) animator->SetTrigger("out");
    co_await Seconds(kSelection);
    isProcessingClick_ = false;
    if (onComplete) onComplete();
}

void DifficultySelectionUI::OnDestroyed() {
    if (isProcessingClick_) LogV2::LogError("PlaySongSelectedAnimation was cancelled.");
}

}  // namespace game
