#include "game/songlists/card/SongCardFocusVisual.h"

#include "engine/motion/Ease.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/UiTweens.h"
#include "game/kit/locks/InputLock.h"
#include "game/kit/signals/SignalBus.h"
#include "game/songlists/card/ISongCard.h"

namespace game {

using namespace engine;

void SongCardFocusVisual::OnCreated() {
    if (!signalBus_) return;
    signals_.Add(signalBus_->Subscribe<SongCardFocusVisualSignal>(
        {*this, [this](const SongCardFocusVisualSignal& signal) { Focus(signal); }}));
}

Task<> SongCardFocusVisual::Focus(SongCardFocusVisualSignal signal) {
    if (signal.SongCard) {
        Entity& card = signal.SongCard->GetTransform();
        _focusVisualImage->Owner().SetPosition(RectBox::Need(card).WorldCenter());
        _focusVisualImage->Owner().SetActive(true);
        FadeTo(*_focusVisualImage, 1, _initDuration).From(0).SetEase(Ease::Linear);
        TheTweens().Kill(card, true);
        const Vec3 scale = card.LocalScale();
        Sequence()
            .Append(ScaleTo(card, scale - _focusScaleAmount, signal.Duration).SetEase(Ease::Linear))
            .Append(ScaleTo(card, scale, 0.2).SetEase(Ease::OutBack))
            .SetTarget(card);
        const InputLock lock;
        co_await Seconds(signal.Duration);
        _focusVisualImage->Owner().SetActive(false);
    }
    if (signal.OnComplete) signal.OnComplete();
}

}  // namespace game
