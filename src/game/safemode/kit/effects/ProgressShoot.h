#pragma once
#include "engine/base/math/Math.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class SpriteRenderer;
}

namespace game::safemode {

struct SafeModeNoteData;

// A bar across the screen, along which a bullet flies for each note that the lane-shooter prepares.
class ProgressShoot final : public Listener {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    float margin = 1;  // units that the bar is shorter than the screen
    engine::Vec3 offsetTarget{0};
    engine::Ref<engine::Entity> target, bullet;

    void UpdateSize(float screenWidth);
    DESCRIBED(ProgressShoot, _spriteRenderer, margin, offsetTarget, target, bullet)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnNotePrepare(const SafeModeNoteData& note);
    engine::Vec3 spawnPosition{0};
    float _aspectRatio = 1;
};

}  // namespace game::safemode
