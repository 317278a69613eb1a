#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/tiles/long/RestingFinger.h"
#include "game/tiles/long/TileLongDissolveConfig.h"

namespace engine {
struct PointerEvent;
}

namespace game {

class LongTileDissolveStrategy;
class SignalBus;
class TileLongDefault;

// Eats the long tile beside it away from below while it is held. The tile is done when its end has come to the finger,
// or when that is lifted, and only once.
class TileDissolveEffectHandler : public engine::Component {
public:
    static bool ShouldUseDissolve(const TileLongDissolveConfig& config);
    static TileLongDissolveConfig ConfigOfTheme(const TileLongDissolveConfig& otherwise);

    void Initialize(SignalBus* signalBus, const TileLongDissolveConfig& config);
    float GetCompletePercent() const;
    DESCRIBED(TileDissolveEffectHandler)

private:
    void OnEnabled() override;  // it leaves the pool
    void OnDisabled() override { OnDissolveStop(); }
    void OnDissolveStart(engine::Vec3 worldPosition);
    void OnDissolveDragUpdate(const engine::PointerEvent& event);
    void OnDissolveUpdate(engine::Vec3 pressed);
    void PlaceBoxes(float rise);
    void OnDissolveStop();
    void Complete();

    engine::Ref<TileLongDefault> _tileLongDefault;
    std::shared_ptr<LongTileDissolveStrategy> _dissolveStrategy;
    SignalBus* _signalBus = nullptr;
    RestingFinger finger_;
    double _holdStartTime = 0;
    float _noteDuration = 0;  // in game time
    float endY_ = 0;          // of the tile, before it shrinks
    float footY_ = 0;         // likewise
    float boxesUp_ = 0;       // by which its boxes lie higher than they would by themselves
    bool _isActive = false;
    bool isOwed_ = false;  // it was held, and is not completed yet
    bool isCompleting_ = false;
};

}  // namespace game
