/*
 * Dresses the pieces of the song challenge: it turns ordinary song cards into challenge cards,
 * draws the star bar with its milestones and fills the header of the offered song. A card's button
 * keeps its star requirement from SetUpStateData for the click that tells how many are lacking.
 * The bar needs Init before PlayProgressEffect, which moves from the total shown there to the one
 * stored there. The header keeps its song from Init until the click that plays it.
 */
#include "game/liveops/challenge/SongChallengeWidgets.h"

#include "engine/base/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

// ---------------------------------------------------------------- the button on a card
void SongChallengeSongCardButton::SetupSongcardVisual(SongCardUGUI& card, Container& scope) {
    // Leaves the card untouched when the scope has no controller or the card no song.
    const SongChallengeController* challenge = SongChallengeController::In(&scope);
    const SongPtr song = card.ConfigSongModel();
    if (!challenge || !song) return;
    // The buttons are swapped while the card has no keyed button; otherwise the call goes straight
    // on to refresh the song and the button's state.
    if (card.SongCardButtonKeys().empty()) {
        for (engine::Entity* usual : card._buttonContainer->Children()) usual->SetActive(false);
        if (card._replayButton) card._replayButton->SetActive(false);
        card._buttonPlayAdapter = {};
        card._replayButton = {};
        auto& button = *scope.Instantiate(*scope.Resolve<SongChallengeAssetConfig>().SongCardButtonPrefab)
                            .Get<SongChallengeSongCardButton>();
        button.OnUnlockedButtonClick = {&card, &SongCardUGUI::OnBtnUnlockAds};
        button.OnLockedButtonClick = {&button, &SongChallengeSongCardButton::ShowStarsLacking};
        card.AddSongCardButon(SongCardButtonType::SongChallenge, button);
    }
    const auto entry = std::make_shared<SongChallengeSong>(challenge->SessionSong(song->IdToString()));
    card.GamePlayMode = GAME_PLAY_MODE::SONG_CHALLENGE;
    card.SetSongModel(entry);
    card.UpdatePlayedInfoUI(true, entry.get());
    card.SetSongCardButton(SongCardButtonType::SongChallenge, static_cast<int>(challenge->GetSongButtonState(*song)),
                           entry->StarRequirement);
}

void SongChallengeSongCardButton::SetUpStateData(int, const engine::Any& stateData) {
    starLockCount_ = stateData.Or(0);
    _starLockAmount->text = engine::Format("<sprite name=star> {0}", starLockCount_);
}

void SongChallengeSongCardButton::ShowStarsLacking() const {
    // A song that takes 30 stars leaves 8 lacking for a player with 22; with 35 the result is held
    // at 0 instead of -5.
    const int lacking = std::max(0, starLockCount_ - SongChallengeController::In(scope_)->GetPlayerCurrentStar());
    const std::string message = engine::Format(LocalizationData::Get("challenge.collect_more"), lacking);
    scope_->Resolve<SignalBus>().Fire(ToastSignal{{}, message, 1.5f, ToastPosition::Bottom});
}

// ---------------------------------------------------------------- the bar
void SongChallengeProgressMark::Init(int markValue, bool isCompleted) {
    _text->text = std::to_string(markValue);
    _image->values.Set("_EffectAmount", isCompleted ? 0.f : 1.f);
}

void SongChallengeProgressUI::Init(std::vector<int> milestones, int stars, std::optional<int> previousStars) {
    // Leaves values of 1 and more, so that ShareOf cannot divide by a maximum of zero.
    std::erase_if(milestones, [](int value) { return value <= 0; });
    milestones_ = std::move(milestones);
    stars_ = stars;
    // marks_ is emptied before the loop fills it again, because its size numbers the milestones in
    // the log and ShowTotal pairs it with milestones_ by index.
    for (const auto& mark : std::exchange(marks_, {})) engine::Destroy(mark->Owner());
    for (const int value : milestones_) {
        engine::Entity& mark = engine::Copy(*_mileStonePrefab, _progressMarkContainer.Get());
        // Both anchors share one point, so milestones 10, 25 and 50 stand at 0.2, 0.5 and 1 of the
        // bar.
        engine::RectBox::Need(mark).SetAnchors({ShareOf(value), 0.5f}, {ShareOf(value), 0.5f});
        if (stars >= value)
            AnalyticsHelper::LogNormalAnalytic("song_challenge", "milestone_unlock",
                                               engine::Format("milestone {0}", marks_.size()));
        marks_.emplace_back(mark.Get<SongChallengeProgressMark>());
    }
    _progressSlider->Set(ShareOf(previousStars.value_or(stars)));
    ShowTotal(previousStars.value_or(stars));
}

void SongChallengeProgressUI::PlayProgressEffect() {
    // The slider takes its time, while the number and the marks change to the new total at once.
    _progressSlider->SlideTo(ShareOf(stars_), _sliderEffectTime);
    ShowTotal(stars_);
}

float SongChallengeProgressUI::ShareOf(int stars) const {
    // The highest milestone is the full bar: if that is 50, 20 stars give 0.4 and 60 are held at
    // 1. Without milestones the divisor is 1, so a single star fills it.
    return std::min(
        1.f, static_cast<float>(stars) / static_cast<float>(milestones_.empty() ? 1 : std::ranges::max(milestones_)));
}

void SongChallengeProgressUI::ShowTotal(int stars) const {
    total->text = engine::Format("<sprite name=star> {0}", stars);
    for (std::size_t i = 0; i < marks_.size(); ++i) marks_[i]->Init(milestones_[i], stars >= milestones_[i]);
}

// ---------------------------------------------------------------- the header
void SongChallengeTopUI::Init(SongPtr song, const ISongModel& best) {
    constexpr int kLargestScore = 9'999'999;
    song_ = std::move(song);
    Owner().SetActive(song_ != nullptr);
    if (!song_) return;
    const int bestScore = best.Score();
    _cover->Show(song_);
    difficulty->Initialize(song_);
    stars->SetupStarIcons(best.Star(), best.Crown(), song_->difficulty);
    _songName->text = TitleOf(*song_);
    _artistName->text = SongCardUGUI::ArtistLine(*song_);
    _highScore->text = bestScore > 0 ? engine::Format("<sprite name=cup> {0}", std::min(bestScore, kLargestScore)) : "";
    _playButtonVS->SetState(SongUtilities::IsSongUnlock(*song_) ? 0 : 1);
}

// With the default distance of 250 and final scale of 0.7, a scroll of 100 leaves 0.6 seen at
// scale 0.88. From 125 on blocksTouches is off. The distance setting must be above zero, as it
// divides.
float SongChallengeTopUI::OnScroll(float distance) {
    const float seen = std::clamp(1 - distance / _scrollEffectDistance, 0.f, 1.f);
    const float scale = std::lerp(_effectFinalScale, 1.f, seen);
    _canvasGroup->alpha = seen;
    _canvasGroup->blocksTouches = seen > 0.5f;
    Owner().SetLocalScale({scale, scale, 1});
    return seen;
}

void SongChallengeTopUI::OnPlayButtonClick() {
    AnalyticsHelper::LogNormalAnalytic("button_click", "id", std::string("song_challenge_main_cta"));
    // Asked anew at the click, since the song may have been unlocked after Init chose the button's
    // state. Otherwise SongVideoUnlock gets Play as its callback.
    if (SongUtilities::IsSongUnlock(*song_)) Play(song_);
    else
        SongVideoUnlock::Instance().Ask(
            {.song = song_, .placement = "song_challenge", .play = {this, &SongChallengeTopUI::Play}});
}

void SongChallengeTopUI::Play(const SongPtr& song) {
    // The lambda holds its own copy of the pointer, so the log names the song that was started
    // even if Init gives the header another meanwhile.
    StartPlay(song, {.mode = GAME_PLAY_MODE::SONG_CHALLENGE,
                     .from = SongChallengeController::kLocation,
                     .transition = PlayTransition::Cover,
                     .after = [song] { PlayRoad::LogClick(*song); }});
}

}  // namespace game
