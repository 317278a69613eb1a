#include "game/home/widgets/CountdownView.h"

#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"

namespace game {

void CountdownView::DoCountdown(float countdown, float timePerStep, engine::Delegate<void()> OnComplete) {
    StopCountdown();
    Owner().SetActive(true);
    lbCountdown->text = engine::FormatNumber(countdown);
    spriteCountdown->fillAmount = 0;
    engine::Sequence sequence;
    sequence.Append(engine::FillTo(*spriteCountdown, 1, countdown).SetEase(engine::Ease::Linear));
    for (int step = 1; step <= static_cast<int>(std::ceil(countdown / timePerStep)); ++step) {
        const float passed = timePerStep * static_cast<float>(step);
        sequence.CallAt(passed,
                        {*this, [this, left = countdown - passed] { lbCountdown->text = engine::FormatNumber(left); }});
    }
    tween = sequence.SetLife(*this).OnComplete(std::move(OnComplete));
}

}  // namespace game
