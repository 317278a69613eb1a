#pragma once
#include "engine/scene/Component.h"

namespace game::brawnlark {

// An object that removes itself after some seconds.
class SelfDestroyer : public engine::Component {
public:
    float time = 1;  // seconds

    virtual SelfDestroyer& Spawn(engine::Vec3 position, engine::Quat rotation = {1, 0, 0, 0}) const;
    virtual void DestroySelf();
    DESCRIBED(SelfDestroyer, time)

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    float timer = 0;
    bool isDestroyed = false;
};

}  // namespace game::brawnlark
