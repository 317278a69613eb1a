#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/quillarc/events/GameEvent.h"

namespace engine {
class SpriteRenderer;
}

namespace game::quillarc {

class BorderController;
class PerfectLineController;

// A button whose ring closes in on its middle. A tap is Perfect once the ring has passed the line; none is a Miss.
class TapButton final : public engine::Component {
public:
    engine::Ref<BorderController> borderController;
    engine::Ref<PerfectLineController> perfectLineController;
    engine::Ref<engine::SpriteRenderer> center;
    float _startRadius = 0.4f, _endRadius = 0.1f, _perfectRadius = 0.222f;
    float _startAlpha = 0, _endAlpha = 1;
    float _fadeInDuration = 0.3f;
    int index = 0;  // number of the button; the older of two that overlap is tapped

    void SetLane(int lane) { _tapEvent.laneTap = lane; }
    void PlayAnimation();
    void OnTap();
    static void ResetSpriteAlpha(engine::SpriteRenderer& renderer) { UpdateSpriteAlpha(renderer, 0); }
    static void UpdateSpriteAlpha(engine::SpriteRenderer& renderer, float alpha);
    DESCRIBED(TapButton, borderController, perfectLineController, center, _startRadius, _endRadius, _perfectRadius,
              _startAlpha, _endAlpha, _fadeInDuration, PlayAnimation, OnTap)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void Reset();
    float Elapsed();
    float InnerAlpha() const;  // alpha of the line and the middle
    void ShowInner(float alpha);
    void Finish(TypeTap tap);

    float _radiusDuration = 0, _currentRadius = 0, _animStartTime = 0, _localTime = 0;
    bool _isPlaying = false, _isShowEffect = false;
    double _flashStartTime = 0;
    TapEvent _tapEvent;
};

}  // namespace game::quillarc
