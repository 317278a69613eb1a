/*
 * Shows the result on a card, first hidden and at zero, then counted up to the real values.
 * SetupData must come first: it stores the stats that each later step reads. PlayAnimation locks
 * the interface, runs score and stars, then the statistics, then the tapped notes, and finally
 * unlocks and reports the end. The running part is held in playing_, through which the lock's
 * callback can complete it. Drag messages move and fade the card while it is enabled.
 */
#include "game/result/card/HomeUISongResultCardView.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/level/LevelSignals.h"
#include "game/result/card/ResultCardScoreTextView.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/songlists/stars/StarCrownUITarget.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songlists/stars/StarSongCard.h"
#include "game/ui/images/LoadWebImage.h"
#include "game/ui/text/MoveTextBox.h"
#include "game/ui/text/NewUILocalize.h"

namespace game {

using namespace engine;

namespace {

constexpr const char *kPercent = "{0:P0}", *kPlain = "{0:N0}", *kGain = "+{0:N0}";

// Without coins the card shows no "+0", and none fly.
bool ShowsCoins(const ResultCardStats& stats) {
    return stats.Coins > 0 && Singleton::FeatureConfig().CurrencyConfig.IsEnabled() &&
           !UseCurrencyWithConfig::IsRemoveCurrency();
}

// Asked both when the group is set up and when its count would play, so a hidden group is not
// counted up.
bool EarnsExperience() {
    return GlobalService::Instance().cacheIsTutorialDone && Singleton::FeatureConfig().PlayerLevelConfig.IsEnabled();
}

// Parts of a card are optional; this helper and the next ones skip what a card does not have.
void Show(const Ref<Entity>& part, bool isShown) {
    if (part) part->SetActive(isShown);
}

void Write(const Ref<Label>& text, const std::string& pattern, float value) {
    if (text) text->SetText(Format(pattern, value));
}

void Decorate(const Ref<Entity>& place, const Ref<Entity>& effect) {
    if (place && effect) Copy(*effect, place.Get());
}

}  // namespace

void HomeUISongResultCardView::OnCreated() {
    _starGroupUI->OnStarAppear += {this, &HomeUISongResultCardView::OnStarCrownAppear};
    _starGroupUI->OnCrownAppear += {this, &HomeUISongResultCardView::OnStarCrownAppear};
    if (_replayButton) _replayButton->clicked += {this, &HomeUISongResultCardView::OnReplayButtonClicked};
}

void HomeUISongResultCardView::OnEnabled() {
    // Subscribed on enabling and cleared on disabling, so a hidden card does not follow the drag.
    messages_.Add(MessageBusType::DraggingResultSuggestScroll,
                  {this, &HomeUISongResultCardView::OnDraggingSuggestScroll});
}

// A card that nobody sees must not keep the interface locked.
void HomeUISongResultCardView::OnDisabled() {
    messages_.Clear();
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

void HomeUISongResultCardView::SetupData(const HomeUIResultCardData& data) {
    stats_ = data.SongResultStats;
    if (_scoreTextView) {
        const Color& c = data.OutlineColor;
        // A colour whose components are all zero means that none was set, and the label keeps its
        // own outline. Opaque black still passes, since its alpha alone makes the sum 1.
        if (c.r * c.r + c.g * c.g + c.b * c.b + c.a * c.a >= 1e-10f) _scoreTextView->SetOutlineColor(c);
        _scoreTextView->SetScore(0);
    }
    _songTitleText->SetText(data.SongName);
    _artistNameText->SetText(data.ArtistName);
    if (_songCoverImageView) {
        // Set before the address, so that the built-in cover is already in place when the update
        // begins.
        _songCoverImageView->defaultSprite = data.BuiltInCover;
        _songCoverImageView->UpdateImageURL(data.CoverUrl);
    }
    // The icons stay empty until they appear: their final state would give the result away.
    _starGroupUI->SetupStarIcons(stats_.Star, stats_.Crown, data.DifficultyTag);
    // Must follow SetupStarIcons, which has just been given the real stars and crowns.
    for (const Ref<StarSongCard>& icon : _starGroupUI->_stars) icon->SetupStateForAnimation();
    Write(_accuracyText, kPercent, 0);
    for (const Ref<Label>& text : {_perfectCountText, _maxStreakText, _noteTappedText, _coinText})
        Write(text, kPlain, 0);
    Show(_noteTappedGroup, EarnsExperience());
    Show(_coinGroup, ShowsCoins(stats_));
    if (_canvasGroup) _canvasGroup->alpha = 0;  // popups may come first: nobody is to read a 0 behind them
    Decorate(_backgroundVFXRect, data.BackgroundVFXPrefab);
    Decorate(_songCoverVFXRect, data.SongCoverVFXPrefab);
}

void HomeUISongResultCardView::PlayAnimation() { StartStep(PlayAnimationInternal()); }

Routine HomeUISongResultCardView::PlayAnimationInternal() {
    // The callback completes whichever part is in playing_ at that moment; the parts after it
    // still play.
    EventSystemController::Instance().AddEventSystemLocker(*this, [this] { playing_.Complete(); });
    // Not awaited: the card fades in while the score is already counting.
    if (_canvasGroup) FadeTo(*_canvasGroup, 1, 0.25);
    co_await PlayPart(ScoreAndStars());
    Celebrate();
    // Runs as a step of its own, so the statistics do not wait for the pauses between the coins.
    if (ShowsCoins(stats_)) StartStep(PlayCoinEffect());
    co_await PlayPart(Statistics());

    // With no tapped notes, the count, its sound and the experience effect are all left out.
    if (stats_.NoteTappedCount > 0 && EarnsExperience()) {
        constexpr float kCountVolume = 0.2f;
        Sequence tiles;
        TweenStat(tiles, _noteTappedText, static_cast<float>(stats_.NoteTappedCount), kGain);
        AudioEffectManager::Instance().PlaySound(_noteCountSFX, kCountVolume, true);
        isCountSounding_ = true;
        co_await PlayPart(tiles);
        StopCountSound();
        const Entity& from = _noteTappedText ? _noteTappedText->Owner() : Owner();
        // The signal carries a position on the screen, not one in this canvas. Without the label,
        // the effect starts from the card itself.
        const Vec2 onScreen = Canvas::Of(from)->ToScreen(from.Position());
        if (signalBus_) signalBus_->Fire(PlayExpChangeEffectSignal{Vec3(onScreen, 0)});
    }
    // Unlocked before the end is reported, so that listeners do not find the interface still held
    // by this card. OnDisabled removes the lock too, for a card that goes away halfway.
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    OnAnimationComplete();
}

Routine HomeUISongResultCardView::PlayPart(Sequence part) {
    // Stored in the member rather than a local, because the lock's callback needs to reach the
    // running part. Completing it there also ends the wait below.
    playing_ = part.SetTarget(*this);
    co_await Until([this] { return playing_.Done(); });
}

Sequence HomeUISongResultCardView::ScoreAndStars() {
    Sequence part;
    // Score and stars are both inserted at 0, so they run side by side and the part lasts as long
    // as the longer one.
    if (_scoreTextView) part.Insert(0, _scoreTextView->GetScoreTweener(stats_.Score));
    part.Insert(0, _starGroupUI->GetStarGroupAnimation(stats_.Star, stats_.Crown));
    return part;
}

Sequence HomeUISongResultCardView::Statistics() {
    Sequence part;
    // The percent pattern expects a fraction: an accuracy of 95 is passed as 0.95 and reads as 95
    // percent.
    TweenStat(part, _accuracyText, stats_.Accuracy / 100, kPercent);
    TweenStat(part, _perfectCountText, static_cast<float>(stats_.PerfectCount), kPlain);
    TweenStat(part, _maxStreakText, static_cast<float>(stats_.MaxStreakCount), kPlain);
    TweenStat(part, _coinText, static_cast<float>(stats_.Coins), kGain);
    return part;
}

void HomeUISongResultCardView::TweenStat(Sequence& part, Ref<Label> text, float toValue, std::string pattern) {
    if (!text) return;
    // Captures the label and the pattern by value, because the tween goes on writing after this
    // method has returned.
    const auto write = [text, pattern](const float& value) { Write(text, pattern, value); };
    TweenOf<float> count(*text, [] { return 0.0f; }, write, toValue, _statTweenDuration);
    // An empty curve is not applied, which leaves the tween its own easing.
    if (!_statsTweenCurve.keys.empty()) count.SetEase(_statsTweenCurve);
    part.Insert(0, count);
}

void HomeUISongResultCardView::Celebrate() {
    // The mark may still be hidden, so inactive objects are searched too. The text is chosen
    // before the mark is shown.
    if (auto* word = _newBestMark ? _newBestMark->GetBelow<NewUILocalize>(Inactive::Include) : nullptr)
        word->key = stats_.IsBestOfToday ? "result.bestToday" : "result.best";
    Show(_newBestMark, stats_.IsNewBest);
    // A crown is enough by itself, but a new best needs at least one star: a best with no star
    // shows the mark without the celebration.
    Show(_celebration, stats_.Crown > 0 || (stats_.IsNewBest && stats_.Star > 0));
    if (stats_.IsNewBest) AudioEffectManager::Instance().PlayNewRecordSound();
}

// Coins fly from each star that was earned, or from the cover when there is none.
Routine HomeUISongResultCardView::PlayCoinEffect() {
    constexpr double kApart = 0.25;
    if (!signalBus_) co_return;
    // Limited to the icons that exist, since the loop uses the number as an index. With 3 icons, 5
    // stars give the indices 0 to 2, and the coins leave at 0, 0.25 and 0.5 seconds.
    const int stars = std::min(stats_.Star, _starGroupUI->MaxStarCount());
    if (stars == 0) {
        signalBus_->Fire(
            game::PlayCoinEffect{.FromTransform = _songCoverImageView ? _songCoverImageView->Owner() : Owner()});
    }
    for (int i = 0; i < stars; ++i) {
        signalBus_->Fire(
            game::PlayCoinEffect{.FromTransform = _starGroupUI->_stars[static_cast<std::size_t>(i)]->Owner()});
        co_await Seconds(kApart);
    }
}

void HomeUISongResultCardView::StopCountSound() {
    // The flag turns a repeated call into nothing, and the audio manager is asked for only while
    // it exists.
    if (std::exchange(isCountSounding_, false) && AudioEffectManager::IsInstanceValid()) {
        AudioEffectManager::Instance().StopSound(_noteCountSFX);
    }
}

void HomeUISongResultCardView::OnStarCrownAppear(int index) {
    constexpr double kShake = 0.5;
    constexpr float kStrength = 10;
    // Indices start at 0: with 3 stars at most, only index 2 shakes the card.
    if (index + 1 != _starGroupUI->MaxStarCount()) return;
    // An earlier shake is ended first. Its OnKill puts the card back to 0, so a shake that is cut
    // short does not leave it displaced.
    shake_.Kill();
    shake_ = ShakePosition(Owner(), kShake, {kStrength, kStrength, 0}, 10, TheRandom().Float(1, 90))
                 .OnKill({*this, [this] { RectBox::Need(Owner()).SetAnchoredPosition(Vec2(0)); }});
}

void HomeUISongResultCardView::OnReplayButtonClicked() const {
    if (signalBus_) signalBus_->Fire(SongResultReplaySignal());
}

void HomeUISongResultCardView::SetStarCrownUITarget(StarCrownUITarget& target) const {
    _starGroupUI->StarCrownUITarget = target;
}

void HomeUISongResultCardView::CheckAndPlayJumpToTargetAnimation() const {
    // With neither star nor crown there is nothing to send to the target.
    if (_starGroupUI->CurrentCrown > 0 || _starGroupUI->CurrentStar > 0)
        _starGroupUI->CheckAndPlayJumpToTargetAnimation();
}

void HomeUISongResultCardView::OnHeaderScroll(const ScrollData& data) {
    // Measured against the parent's height: at 800, a scroll of 200 leaves an alpha of 0.75, and
    // from 800 on the card and the effect on its cover are gone.
    const float part = data.Distance / std::max(RectBox::Need(Owner()).Parent()->Height(), 1.0f);
    _canvasGroup->alpha = std::clamp(1 - part, 0.0f, 1.0f);
    Show(_songCoverVFXRect, part < 1);
}

// The card goes up with the list below it, and fades. Its parent rests at position 0.
void HomeUISongResultCardView::OnDraggingSuggestScroll(const Message& message) {
    const float distance = message.data.Or(0.0f);
    RectBox &self = RectBox::Need(Owner()), &parent = *self.Parent();
    Show(_songCoverVFXRect, distance < 1);
    // The movement ends at the parent's height, but the fade at the card's own. With 800 and 500,
    // a drag of 250 moves the card by 250 at alpha 0.5; at 500 it is invisible, though it moves on
    // up to 800. A message without a distance counts as 0 and returns it to rest.
    parent.SetAnchoredPosition({0, std::clamp(distance, 0.0f, std::max(parent.Height(), 0.0f))});
    _canvasGroup->alpha = std::clamp(1 - distance / std::max(self.Height(), 1.0f), 0.0f, 1.0f);
}

}  // namespace game
