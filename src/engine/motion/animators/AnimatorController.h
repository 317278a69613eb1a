#pragma once
#include "engine/motion/animators/AnimationClip.h"
#include "engine/scene/Asset.h"

namespace engine {

// "Ready", "!Dead", "Hits > 3", "Speed <= 0.5", "Step = 2", "Step != 2"
struct AnimatorCondition {
    enum class Is : std::uint8_t { On, Off, Equal, Unequal, Less, More, AtMost, AtLeast };
    std::string value;
    Is is = Is::On;
    float number = 0;
    bool Holds(double now) const;
    static AnimatorCondition FromText(std::string_view text);
    DESCRIBED(AnimatorCondition, value)
};

// The way from one state to another. It opens when all conditions hold; without any, at the state's end.
struct AnimatorWay {
    std::string to;
    std::vector<AnimatorCondition> when;
    std::optional<float> after;  // only then: a part of the state's clip, 1 is its end
    float seconds = 0;           // while which one passes into the other
    float from = 0;              // the part of the next clip where it begins
    DESCRIBED(AnimatorWay, to, when, after, seconds, from)
};

struct AnimatorState {
    std::string name;
    AnimationClip clip;
    float speed = 1;
    std::string speedBy;               // a value that multiplies it
    std::string timeBy;                // a value that is the place in the clip, in place of time
    std::vector<AnimatorWay> ways;     // the first open one is taken
    std::vector<std::string> leaving;  // operations that are called when it is left
    DESCRIBED(AnimatorState, name, clip, speed, speedBy, timeBy, ways, leaving)
};

// What an Animator does: states with their clips, and the ways between them. It begins with the first one. A file:
//
//     { "AnimatorController": { "states": [
//         { "name": "Idle", "clip": { ... }, "ways": [{ "to": "Open", "when": ["Click"], "seconds": 0.1 }] },
//         { "name": "Open", "clip": { ... } } ] } }
class AnimatorController final : public Asset {
public:
    std::vector<AnimatorState> states;
    std::vector<AnimatorWay> fromAny;  // looked at first, from every state; into itself only by a trigger
    std::map<std::string, float> values;
    int Find(std::string_view state) const;  // also "Layer.State"; -1 when there is none
    DESCRIBED(AnimatorController, states, fromAny, values)
};

}  // namespace engine
