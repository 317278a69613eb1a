#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Plays the clip of the audio source beside it whenever its effect is shown, at the volume of the settings.
class SafeModeHitSound final : public engine::Component {
public:
    DESCRIBED(SafeModeHitSound)

private:
    void OnEnabled() override;
};

}  // namespace game::safemode
