#pragma once
#include "engine/base/types/Ref.h"
#include "engine/time/Task.h"

namespace engine {

class Entity;

// Over when what is seen at first of `original`, a template, can be drawn below `parent` without holding up a frame:
// the GPU has its pictures, and the letters of its texts were drawn, some in each frame. After a second it is
// over in any case. Without a window it is at once.
Task<> ReadyToShow(Ref<Entity> original, Ref<Entity> parent);

// A component beside a label that gives it its text when it comes.
class IFirstText {
public:
    virtual ~IFirstText() = default;
    virtual std::string FirstText() const = 0;
};

}  // namespace engine
