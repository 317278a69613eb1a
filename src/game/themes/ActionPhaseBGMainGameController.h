#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game {

// A background of the older play scene. Those that answer the player's notes say how.
class ActionPhaseBGMainGameController : public engine::Component {
public:
    virtual void OnChangeCameraSpeed(float /*speed*/) {}
    virtual void NoteTouched(bool /*touchOn*/, bool /*endRoundMidi*/) {}
    virtual void NoteTouched(engine::Vec3 /*wPos*/, int /*tileIndex*/, bool /*isLongNote*/) {}
    virtual void NoteTouched(engine::Entity& /*target*/, int /*tileIndex*/, bool /*isLongNote*/) {}
    virtual void NoteEnded(int /*tileIndex*/) {}
    DESCRIBED(ActionPhaseBGMainGameController)
};

}  // namespace game
