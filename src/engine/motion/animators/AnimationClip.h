#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Curve.h"

namespace engine {

struct SpriteKey {
    float at = 0;
    Ref<Sprite> sprite;
    DESCRIBED(SpriteKey, at, sprite)
};

// One described member on its way: "Lid:angles.z" of an object below, "SpriteRenderer.color.a" of a component (or just
// "color.a"), "Glow:active" for whether an object is on. What has several numbers may be moved by one: "scale".
struct MemberTrack {
    std::string member;
    Curve curve;  // whatever has numbers; above 0.5 is on
    Gradient gradient;
    std::vector<SpriteKey> sprites;
    DESCRIBED(MemberTrack, member, curve, gradient, sprites)
};

// An operation that is called when the clip passes it: "Chest.Open(3)", "Lid:AudioSource.Play", "Open".
struct ClipMark {
    float at = 0;
    std::string call;
    DESCRIBED(ClipMark, at, call)
};

// Moves members of the objects below the one that plays it. All times are parts of it: 0 is its start, 1 its end.
//
//     { "seconds": 0.8, "tracks": [{ "member": "Lid:angles.z", "curve": "~ 0 -80@0.4 -70" }],
//       "marks": [{ "at": 1, "call": "Chest.Opened" }] }
struct AnimationClip {
    float seconds = 1;
    bool loops = false;
    std::vector<MemberTrack> tracks;
    std::vector<ClipMark> marks;
    DESCRIBED(AnimationClip, seconds, loops, tracks, marks)
};

}  // namespace engine
