#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Clip;
}  // namespace engine

namespace game {

// Plays sounds by name, for the marks of an animation and other events in data.
class SFXTrigger : public engine::Component {
public:
    struct AudioTriggerData {
        engine::Ref<engine::Clip> Clip;
        float Volume = 1;
        DESCRIBED(AudioTriggerData, Clip, Volume)
    };
    std::map<std::string, AudioTriggerData> _audioDataMap;
    void PlayAudioClip(std::string key);
    DESCRIBED(SFXTrigger, _audioDataMap, PlayAudioClip)
};

}  // namespace game
