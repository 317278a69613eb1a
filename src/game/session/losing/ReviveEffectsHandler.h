#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class Clip;
}

namespace game {

// What a play sounds like while it is taken back.
class ReviveEffectsHandler : public SingletonMono<ReviveEffectsHandler> {
public:
    engine::Ref<engine::Clip> rewindAudioClip;
    void PlayRewindAudio(float rewindAnimDuration) const;  // made as long as the animation
    DESCRIBED(ReviveEffectsHandler, rewindAudioClip)
};

}  // namespace game
