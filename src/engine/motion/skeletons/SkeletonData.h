#pragma once
#include "engine/motion/animators/AnimationClip.h"
#include "engine/scene/Asset.h"

namespace engine {

struct Bone {
    std::string name, parent;  // without a parent it hangs on the skeleton's own object
    Vec2 at{0};
    float angle = 0;
    Vec2 scale{1};
    DESCRIBED(Bone, name, parent, at, angle, scale)
};
// A picture on a bone. Later ones are in front.
struct BoneSlot {
    std::string name, bone;
    Ref<Sprite> sprite;
    Color color;
    Vec2 at{0};
    float angle = 0;
    Vec2 scale{1};
    DESCRIBED(BoneSlot, name, bone, sprite, color, at, angle, scale)
};

// A figure of pictures on bones, and the clips it can play. Their tracks name bones and slots:
//
//     { "SkeletonData": {
//         "bones": [{ "name": "body" }, { "name": "arm", "parent": "body", "at": [0.5, 1], "angle": 30 }],
//         "slots": [{ "name": "hand", "bone": "arm", "sprite": "pictures/..." }],
//         "clips": { "wave": { "seconds": 0.6, "tracks": [{ "member": "arm:angles.z", "curve": "~ 30 60 30" }],
//                              "marks": [{ "at": 0.5, "call": "Mark(up)" }] } } } }
class SkeletonData final : public Asset {
public:
    std::vector<Bone> bones;
    std::vector<BoneSlot> slots;
    std::map<std::string, AnimationClip> clips;
    DESCRIBED(SkeletonData, bones, slots, clips)
};

}  // namespace engine
