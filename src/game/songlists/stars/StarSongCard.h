#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/songlists/stars/StarCrownAnimation.h"
#include "game/songlists/stars/StarGroupUI.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

class VisualState;

// One icon of a StarGroupUI.
class StarSongCard : public engine::Component {
public:
    using Action = engine::Delegate<void()>;

    engine::Ref<VisualState> _visualState;  // its states are named after difficulties
    engine::OrderedMap<StarStatus, engine::Ref<engine::Entity>> _icons;
    engine::Ref<engine::Entity> _starState0;  // the empty place, below a star that appears
    engine::Ref<StarCrownAnimation> _starAnim, _crownAnim;
    engine::Ref<engine::Particles> _appearVFX;
    float _appearDuration = 0.5f, _jumpDuration = 1, _vfxDuration = 1;

    void UpdateState(StarStatus status, const std::string& difficulty);
    void SetupStateForAnimation();
    engine::Sequence GetAnimStarAppear(Action onComplete);
    engine::Sequence GetAnimCrownAppear(Action onComplete);
    engine::Sequence GetStarAnimJumpToTarget(const engine::Entity& target, Action onComplete, float delay);
    engine::Sequence GetCrownAnimJumpToTarget(const engine::Entity& target, Action onComplete, float delay);

    DESCRIBED(StarSongCard, _visualState, _icons, _starState0, _starAnim, _crownAnim, _appearVFX, _appearDuration,
              _jumpDuration, _vfxDuration)

private:
    engine::Sequence Appear(StarCrownAnimation& icon, Action onComplete);
};

}  // namespace game
