#include "game/session/progress/RollingScore.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/NumberMarks.h"
#include "engine/draw/TextRenderer.h"
#include "engine/time/Clock.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/player/inventory/Counter.h"

namespace game {

void RollingScore::OnEnabled() {
    ShowScore();
    IncreaseScoreInGame::OnScoreChange() += {this, &RollingScore::SetScore};
    SetScore(TheCounter().score);
}
void RollingScore::OnDisabled() { IncreaseScoreInGame::OnScoreChange() -= {this, &RollingScore::SetScore}; }

void RollingScore::SetScore(int targetScore) {
    actualScore_ = targetScore;
    if (counting_.run) counting_.End();
    counting_ = Start(Count());
}

engine::Routine RollingScore::Count() {
    const int start = displayScore_;
    const auto way = static_cast<float>(actualScore_ - start);
    const float duration = std::clamp(std::abs(way) / scrollSpeed, minDuration, maxDuration);
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += engine::TheClock().delta;
        const float part = std::clamp(valueCurve.At(std::min(elapsed / duration, 1.0f)), 0.0f, 1.0f);
        displayScore_ = engine::RoundToInt(part * way + static_cast<float>(start));
        ShowScore();
        co_await engine::NextFrame();
    }
    displayScore_ = actualScore_;
    ShowScore();
}

void RollingScore::ShowScore() {
    if (!scoreText) return;
    scoreText->text.clear();
    AppendThousands(scoreText->text, displayScore_);
}

void RollingScore::AppendThousands(std::string& text, int value) {
    char digits[16];
    const auto count = static_cast<std::size_t>(std::snprintf(digits, sizeof digits, "%d", value));
    for (std::size_t i = 0; i < count; ++i) {
        const bool isFirst = i == 0 || digits[i - 1] == '-';
        if (!isFirst && (count - i) % 3 == 0) text += engine::TheNumberMarks().thousands;
        text += digits[i];
    }
}

}  // namespace game
