#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/songlists/SongListSignals.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

class SignalBus;

// A glow over whichever card was just bought (templates/songs/FocusVisual); a screen with cards has one.
class SongCardFocusVisual : public engine::Component, public Injected<SongCardFocusVisual> {
public:
    engine::Ref<engine::Image> _focusVisualImage;
    float _initDuration = 0.25f;
    engine::Vec3 _focusScaleAmount{0.1f};

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    DESCRIBED(SongCardFocusVisual, _focusVisualImage, _initDuration, _focusScaleAmount)

private:
    void OnCreated() override;
    void OnDestroyed() override { signals_.Dispose(); }
    engine::Task<> Focus(SongCardFocusVisualSignal signal);

    SignalBus* signalBus_ = nullptr;
    SubscriptionBag signals_;
};

}  // namespace game
