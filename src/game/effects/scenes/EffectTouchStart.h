#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Hints on the tiles that have to be tapped for a revived play to go on.
class EffectTouchStart : public Listener {
public:
    std::vector<engine::Ref<engine::Particles>> listEffectTouch;  // one for each lane

    void ShowEffectTouch(bool isPlay);
    DESCRIBED(EffectTouchStart, listEffectTouch)

private:
    void OnEnabled() override;
    void OnContinueGame();
    void OnRewardedRevive(const Message&);
    void ShowHints(const std::vector<engine::Vec3>& listPos) const;
};

}  // namespace game
