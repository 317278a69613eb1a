#include "game/songlists/difficulty/DifficultySelectionUI.h"

#include "engine/base/text/Text.h"
#include "engine/base/types/Type.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/sound/Clip.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTypes.h"
#include "game/songs/play/PlayRoad.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

constexpr double kBeforeReveal = 0.15, kBetweenButtons = 0.35, kSelection = 1;
constexpr int kEndlessLook = 6;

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

// ---------------------------------------------------------------- one button

Button& DifficultySelectButton::GetButton() { return _button ? *_button : *Owner().Get<Button>(); }

void DifficultySelectButton::Setup(SongPtr song, int index, Delegate<void(const SongPtr&)> onClickAction,
                                   bool isEndless, bool useWideVersion) {
    song_ = std::move(song);
    index_ = index;
    playSongAction_ = std::move(onClickAction);
    isEndless_ = isEndless;
    GetButton().clicked.Clear();
    GetButton().clicked += {this, &DifficultySelectButton::TryPlaySong};
    if (!song_) return;

    const int difficulty = static_cast<int>(song_->songDifficulty);
    if (!isEndless) Owner().name = TypeOf<SongDifficulty>().Name(difficulty);
    if (_difficultyText)
        _difficultyText->text =
            isEndless ? LocalizationData::Get("songs.endless") : DifficultyTag::NameOf(Owner().name);
    if (_difficultyVariants) _difficultyVariants->SetStateWithoutTransition(isEndless ? kEndlessLook : difficulty);
    const bool needsVideo = _videoMark && !isEndless && PlayRoad::NeedsVideo(*song_);
    if (_videoMark) _videoMark->SetActive(needsVideo);
    if (_starGroupUI) {
        const auto record = PlayerDataService::Instance().GetSongData(song_.get());
        const int stars = record ? record->star : 0, crowns = record ? record->crown : 0;
        _starGroupUI->Owner().SetActive(!needsVideo);
        if (isEndless) _starGroupUI->SetupCrownIcons(crowns, song_->difficulty);
        else _starGroupUI->SetupStarIcons(stars, crowns, song_->difficulty);
    }
    RectBox::Need(Owner()).SetWidth(useWideVersion ? _widthBig : _widthSmall);
}

void DifficultySelectButton::TryPlaySong() {
    const SongPtr song = song_;
    if (playSongAction_) playSongAction_(song);
    const std::string name = TypeOf<SongDifficulty>().Name(static_cast<int>(song->songDifficulty));
    AnalyticsHelper::LogAnalyticDic("multi_diff_popup_click",
                                    {{"song_id", song->GetCorrectSongId()},
                                     {"song_name", song->songName},
                                     {"detailed_song_location", GlobalService::Instance().GetDetailSongLoc(index_, "")},
                                     {"option", isEndless_ ? "endless" : ToLower(name) + "_multi_diff"}});
}

// ---------------------------------------------------------------- the panel

void DifficultySelectionUI::Setup(const SongPtr& currentDifficulty, const SongList& difficulties,
                                  bool showEndlessModeButton, Action onButtonPressed,
                                  Delegate<void(const SongPtr&)> onDifficultySelected, Action onEndlessModeSelected) {
    reveal_.End();
    selection_.End();
    isProcessingClick_ = false;
    useWideVersion_ = difficulties.empty();
    if (auto* layout = Owner().Get<LayoutGroup>()) layout->SetEnabled(true);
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
    if (auto* layout = Owner().Get<LayoutGroup>()) layout->SetEnabled(false);  // the chosen one stays under the finger
    for (const Ref<DifficultySelectButton>& button : shown_) button->Owner().SetActive(button == chosen);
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
