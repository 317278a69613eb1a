/*
 * Counts a score up in its label, with ticks of rising pitch. SetScore both shows a number and
 * keeps it as the start of the next count, so calling it before GetScoreTweener chooses where the
 * count begins. The tween drives the label through SetScore, while the ticks run as a routine of
 * their own, begun when the tween starts.
 */
#include "game/result/card/ResultCardScoreTextView.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float kTick = 0.3f;  // seconds

}  // namespace

void ResultCardScoreTextView::SetScore(int score) {
    currentScore_ = score;
    _scoreText->SetText(FormatNumber(score, "N0"));
}

void ResultCardScoreTextView::SetOutlineColor(Color color) const {
    _scoreText->outline.color = color;
    _scoreText->glow.color = {color.r / 2, color.g / 2, color.b / 2, 1};
}

Tween ResultCardScoreTextView::GetScoreTweener(int targetScore) {
    scoreTweener_.Kill();
    scoreTweener_ = TweenOf<int>(
        *this, [this] { return currentScore_; }, [this](const int& score) { SetScore(score); }, targetScore,
        _tweenDuration);
    if (!_scoreAnimmationCurve.keys.empty()) scoreTweener_.SetEase(_scoreAnimmationCurve);
    if (targetScore != 0) {
        // The number of ticks is fixed here from the duration: 2 seconds give 6, the last after
        // 1.8 seconds.
        scoreTweener_.OnStart({*this, [this] { StartStep(PlayTicks(static_cast<int>(_tweenDuration / kTick))); }});
    }
    return scoreTweener_.OnComplete({*this, [this, targetScore] { SetScore(targetScore); }});
}

Routine ResultCardScoreTextView::PlayTicks(int count) {
    for (int tick = 0; tick < count; ++tick) {
        co_await Seconds(kTick);
        // Dividing by the count spreads the rise over the whole run, whatever its length.
        const float pitch = 0.5f + 0.5f * static_cast<float>(tick) / static_cast<float>(count);
        AudioEffectManager::Instance().PlaySoundOneShot(_scoreTweenSFX, 1, pitch);
    }
}

}  // namespace game
