#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Base of a short effect from the pool, which gives itself back when its time is over.
class SafeModeEffect : public engine::Component {
public:
    float Duration = 1;
    bool IsAutoReturnToPool = true;
    virtual void PlayEffect() {}
    DESCRIBED(SafeModeEffect, Duration, IsAutoReturnToPool)

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    float _currentTime = 0;
};

}  // namespace game::safemode
