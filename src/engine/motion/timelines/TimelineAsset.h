#pragma once
#include "engine/motion/animators/AnimationClip.h"
#include "engine/scene/Asset.h"
#include "engine/sound/Clip.h"

namespace engine {

// An animation on a timeline. Its paths begin at `object`. Before it the members are as they were, afterwards as it
// left them.
struct TimelineClip {
    float at = 0;
    std::string object;
    AnimationClip clip;
    int rounds = 1;
    DESCRIBED(TimelineClip, at, object, clip, rounds)
};
struct TimelineSound {
    float at = 0;
    Ref<Clip> clip;
    float volume = 1;
    DESCRIBED(TimelineSound, at, clip, volume)
};
// The object is active only between the two; 0 is for good.
struct TimelineActivation {
    std::string object;
    float from = 0, to = 0;
    DESCRIBED(TimelineActivation, object, from, to)
};

// What happens when. Times are seconds, paths begin at the object whose Timeline plays it.
class TimelineAsset final : public Asset {
public:
    float seconds = 0;  // 0: until the last of its clips, sounds and calls is over
    std::vector<TimelineClip> clips;
    std::vector<TimelineSound> sounds;
    std::vector<TimelineActivation> activations;
    std::vector<ClipMark> calls;
    float Length() const;
    DESCRIBED(TimelineAsset, seconds, clips, sounds, activations, calls)
};

}  // namespace engine
