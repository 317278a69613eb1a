#include "game/effects/scenes/PreviousScoreCounter.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

void PreviousScoreCounter::Write(int score) const {
    for (const auto& label : {_mainText, _borderText}) {
        if (label) label->SetText(engine::FormatNumber(score, "N0"));
    }
}

void PreviousScoreCounter::StartCountingUp(int target) {
    if (target <= 0) return;
    counting_.End();
    counting_ = Start(Count(target));
}

engine::Routine PreviousScoreCounter::Count(int target) {
    AudioEffectManager::Instance().PlayActionPhaseScoreCounter();
    const int step = static_cast<int>(std::ceil(static_cast<float>(target) / std::max(1.0f, _fps * _duration)));
    for (int value = 0; value < target;) {
        value += std::min(step, target - value);
        Write(value);
        co_await engine::Seconds(1 / _fps);
    }
    AudioEffectManager::Instance().StopActionPhaseScoreCounter();
    counting_ = {};
}

void PreviousScoreCounter::OnDisabled() {
    auto* sounds = AudioEffectManager::GetInstance(false);
    if (sounds && std::exchange(counting_, {}).run) sounds->StopActionPhaseScoreCounter();
}

}  // namespace game
