/*
 * Makes a few cards pass for an endless wheel. OnFrame shifts the strip by the current speed; when
 * one of its ends comes into the window, the strip jumps back by a card and the cards change
 * places the other way, so nothing seems to jump. Starting, idling and stopping only steer the
 * speed, through a single tween. A stop ends in Snap, which centres the nearest card, and
 * OnSpinAnimationFinished then reports its song.
 */
#include "game/liveops/spin/screen/SpinningWheelSongCards.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/UiTweens.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/spin/screen/SongSpinCloseButton.h"
#include "game/liveops/spin/screen/SongSpinMusicManager.h"
#include "game/liveops/spin/screen/SongSpinPopupEffect.h"
#include "game/liveops/spin/screen/SongSpinSongCard.h"

namespace game {

using engine::Ease;

// ---------------------------------------------------------------- where the strip is
// Heights count from the window's lower edge.
void SpinningWheelSongCards::ReadPositions() {
    _bottomYDisplayZone = 0;
    _topYDisplayZone = _displayZone->Height();
    // Takes all cards to be equally high. With fewer than two the height is left as it was, and
    // OnFrame does not move the strip.
    if (SongCardCount() > 1) _songCardSizeY = _songCardContainer->Height() / static_cast<float>(SongCardCount());
}

float SpinningWheelSongCards::Bottom() const {
    // The anchor is a share of the window's height, the offset a distance added to it.
    return _songCardContainer->AnchorMin().y * _displayZone->Height() + _songCardContainer->OffsetMin().y;
}

void SpinningWheelSongCards::MoveContainer(float up) const {
    _songCardContainer->SetAnchoredPosition(_songCardContainer->AnchoredPosition() + engine::Vec2(0, up));
}

int SpinningWheelSongCards::GetCurrentCardPointedIndex(float& translate) const {
    translate = 0;
    if (_songCardSizeY <= 0) return 0;
    // The window's middle, measured from the strip's lower edge. Take 5 cards of 100, a window of
    // 300 and a bottom at -130: the middle is at 280, in the third card from below, whose own
    // middle is at 250. So translate is 30 and the index from the top is 5 - 1 - 2 = 2.
    const float middle = _displayZone->Height() / 2 - Bottom();
    const float fromBelow = std::floor(middle / _songCardSizeY);
    translate = middle - (fromBelow + 0.5f) * _songCardSizeY;
    return std::clamp(SongCardCount() - 1 - static_cast<int>(fromBelow), 0, std::max(SongCardCount() - 1, 0));
}

SongPtr SpinningWheelSongCards::PointedSong() const {
    float translate = 0;
    return _songCards.empty()
               ? nullptr
               : _songCards[static_cast<std::size_t>(GetCurrentCardPointedIndex(translate))]->CurrentSongData;
}

void SpinningWheelSongCards::ResetPosition() {
    // A snap still under way would pull the strip off its starting place again.
    snapping_.Kill();
    _songCardContainer->SetAnchoredPosition(engine::Vec2(0));
    // The pointed index needs the card height, so this comes first.
    ReadPositions();
    float translate = 0;
    _currentPointedCardIndex = GetCurrentCardPointedIndex(translate);
}

void SpinningWheelSongCards::OnFrame() {
    // The lower bound of 1 avoids a division by zero when the spinning speed is set to 0.
    if (_songSpinPopupEffect) _songSpinPopupEffect->UpdateSpeed(_currentSpeed / std::max(_spinningSpeed, 1.0f));
    const bool isStanding = std::abs(_currentSpeed) < 0.000001f;
    // A spin starts at speed 0 with its tween already running; the ring must not show then.
    if (_ring) _ring->SetEnabled(isStanding && !_speedTween.Playing());
    if (isStanding || SongCardCount() < 2) return;
    ReadPositions();
    if (_songCardSizeY <= 0) return;
    MoveContainer(_currentSpeed * engine::TheClock().delta);
    const auto top = [this] { return Bottom() + _songCardContainer->Height(); };
    // The direction is settled once, before the loops. Otherwise a jump down that bared the upper
    // edge would be answered by a jump up in the same frame.
    const bool leavesBelow = Bottom() > _bottomYDisplayZone, leavesAbove = !leavesBelow && top() < _topYDisplayZone;
    // A long frame can pass several cards: with cards of 100, a bottom at 150 takes two jumps to
    // reach -50.
    while (leavesBelow && Bottom() > _bottomYDisplayZone) {
        MoveContainer(-_songCardSizeY);
        TeleportCardsDown();
        // The listener has to update MinCardDataIndex before it returns, as the next round counts
        // from it.
        OnCardDataIndexChanged(MinCardDataIndex + 1);
    }
    while (leavesAbove && top() < _topYDisplayZone) {
        MoveContainer(_songCardSizeY);
        TeleportCardsUp();
        OnCardDataIndexChanged(MinCardDataIndex - 1);
    }
    const bool hasWrapped = leavesBelow || leavesAbove;
    float translate = 0;
    const int pointed = GetCurrentCardPointedIndex(translate);
    // The exchange stands first so that the index is stored even when no tick is due. A jump
    // changes the index although the same card stays in the middle, so it makes no sound.
    if (std::exchange(_currentPointedCardIndex, pointed) != pointed && !hasWrapped && !_isInIdleState)
        _songSpinAudioManager->PlaySFX(SongSpinSFX::SpinTick);
}

void SpinningWheelSongCards::TeleportCardsDown() {
    std::vector<CardPositionData> places;
    // Places are noted before the order changes, then dealt out by index. A, B, C become B, C, A,
    // and A takes the lowest place.
    for (const auto& card : _songCards) places.push_back(card->GetCardPositionData());
    std::ranges::rotate(_songCards, _songCards.begin() + 1);
    for (std::size_t i = 0; i < places.size(); ++i) _songCards[i]->SetCardPositionData(places[i]);
}

void SpinningWheelSongCards::TeleportCardsUp() {
    std::vector<CardPositionData> places;
    for (const auto& card : _songCards) places.push_back(card->GetCardPositionData());
    // The reverse: A, B, C become C, A, B, and C takes the top place.
    std::ranges::rotate(_songCards, _songCards.end() - 1);
    for (std::size_t i = 0; i < places.size(); ++i) _songCards[i]->SetCardPositionData(places[i]);
}

void SpinningWheelSongCards::SetSongCardData(int index, const SongPtr& songData, int songDataIndex) const {
    if (index < 0 || index >= SongCardCount()) {
        return LogV2::LogError(
            engine::Format("[SpinningWheelSongCards] SetSongCardData with invalid index: {0}", index));
    }
    SongSpinSongCard& card = *_songCards[static_cast<std::size_t>(index)];
    card.SetCardData(songData);
    card.Owner().name = engine::Format("SongCard_{0} - SongDataIndex_{1}", index, songDataIndex);
}

// ---------------------------------------------------------------- how it turns
void SpinningWheelSongCards::SpeedTo(float speed, double seconds, Ease ease) {
    // An earlier tween would go on writing the same speed.
    _speedTween.Kill();
    _speedTween =
        engine::TweenOf<float>(
            *this, [this] { return _currentSpeed; }, [this](const float& now) { _currentSpeed = now; }, speed, seconds)
            .SetEase(ease);
}

void SpinningWheelSongCards::StartIdleState() {
    _isInIdleState = true;
    SpeedTo(_idleSpeed, 0.2, Ease::OutCubic);
}

void SpinningWheelSongCards::StartSpinning() {
    _isInIdleState = false;
    _currentSpeed = 0;
    // InBack first dips below its start, so the speed turns negative and the strip draws back a
    // little before it runs upwards.
    SpeedTo(_spinningSpeed, 1, Ease::InBack);
    if (_animCloseButton) _animCloseButton->SetActive(false);
}

void SpinningWheelSongCards::StopSpinning() {
    SpeedTo(0, _timeToStop, Ease::OutCirc);
    // Attached after SpeedTo, which replaces the tween.
    _speedTween.OnComplete({this, &SpinningWheelSongCards::Snap});
}

void SpinningWheelSongCards::Snap() {
    _currentSpeed = 0;
    float translate = 0;
    _currentPointedCardIndex = GetCurrentCardPointedIndex(translate);
    // Moving up by translate puts the card's middle on the line; in the example above, the strip
    // rises by 30.
    const engine::Vec2 place = _songCardContainer->AnchoredPosition() + engine::Vec2(0, translate);
    snapping_ = engine::SlideTo(*_songCardContainer, place, 0.2).SetEase(Ease::OutBounce);
    _songSpinAudioManager->PlaySFX(SongSpinSFX::Stop);
}

void SpinningWheelSongCards::PlayRewardedSFX() const { _songSpinAudioManager->PlaySFX(SongSpinSFX::Rewarded); }

void SpinningWheelSongCards::OnSpinAnimationFinished() {
    // The sum is not wrapped here: top song 8 and card 2 give 10, which the listener must bring
    // back into its list.
    OnSpinningCompleted(MinCardDataIndex + _currentPointedCardIndex);
}

void SpinningWheelSongCards::OnDisabled() {
    // Keeps a pending stop from steering the speed after the wheel is gone from view.
    _speedTween.Kill();
    _currentSpeed = 0;
}

}  // namespace game
