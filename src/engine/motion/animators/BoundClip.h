#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/animators/AnimationClip.h"

namespace engine {

class Entity;

// A clip and the members it moves, found once. The clip must outlive it.
class BoundClip {
public:
    using FindObject = FunctionRef<Entity*(std::string_view path)>;
    BoundClip(const AnimationClip& clip, Entity& root);
    BoundClip(const AnimationClip& clip, Entity& root, FindObject find);
    const AnimationClip& Clip() const { return clip_; }
    bool loops;  // like the clip, until whoever plays it has its own way

    // As it looks at a part of it; less than the whole weight mixes it with what is there.
    void Show(double part, float weight = 1) const;
    void Remember();      // what is there now
    void Recall() const;  // and put it back

    // Calls every mark between two places, each once and in order; those of all rounds when it loops. `first` includes
    // what stands at the very start. Stops when `goesOn` says so after a call.
    void Pass(double from, double to, bool first, FunctionRef<bool()> goesOn) const;

private:
    struct Place {
        const MemberTrack* track;
        RawRef target;                   // as its own class
        const Member* member = nullptr;  // none: whether the object is active
        const Type* type = nullptr;      // of what moves: the member, or a part of it
        std::ptrdiff_t inside = 0;       // where that part is
        Vec4 kept{0};
    };
    struct Call {
        float at;
        Binding binding;
    };
    Place Find(const MemberTrack& track, FindObject find) const;
    static Vec4 Read(const Place& place);
    static void Write(const Place& place, Vec4 numbers);
    const AnimationClip& clip_;
    std::vector<Place> places_;
    std::vector<Call> calls_;  // by time
};

}  // namespace engine
