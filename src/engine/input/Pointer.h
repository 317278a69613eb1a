#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"

namespace engine {

class Entity;

// Something under a finger. What is drawn later is touched first: compared are the members from `camera` on, exactly
// and in this order.
struct PointerHit {
    Ref<Entity> object;
    Vec2 screen{0};  // the finger, in the screen's pixels from its lower left
    Vec3 world{0};   // where it meets the object

    float camera = 0;      // depth of the camera that shows the object; what lies over all of them says infinity
    int sortingLayer = 0;  // of the renderer on the object, or of the canvas
    int sortingOrder = 0;
    float z = 0;    // in the world: smaller is nearer
    int drawn = 0;  // among equals, later drawn ones are higher

    bool IsNearerThan(const PointerHit& other) const;
};

// What knows the things under a finger: colliders, canvases. Says so with Pointers::Add.
class IPointerTargets {
public:
    virtual ~IPointerTargets() = default;
    // Adds every hit that takes touches, with object, world and rank.
    virtual void Collect(Vec2 screen, std::vector<PointerHit>& hits) = 0;
    // Where a finger would touch the object, if it is one of these and can be seen.
    virtual std::optional<Vec2> PlaceOf(const Entity& object) const = 0;
};

struct PointerEvent {
    int finger = 0;
    PointerHit press;    // what was under the finger when it came down
    PointerHit current;  // what is under it now, if anything; `screen` always holds
    Vec2 moved{0};       // since the last frame, on the screen
    bool dragging = false;
    bool dragAtOnce = false;  // set in OnPossibleDrag: the drag begins with the first pixel
};

// For components that want to know of fingers on their object, or on one below it that has no such handler.
struct IPointerEnter {
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct IPointerExit {
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};
struct IPointerDown {
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
struct IPointerUp {  // for the object that took the press, wherever the finger is by now
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct IPointerClick {  // pressed and released over the same handler, without a drag
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};
struct IPossibleDrag {  // comes with the press
    virtual void OnPossibleDrag(PointerEvent& event) = 0;
};
struct IBeginDrag {
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
};
struct IDrag {  // only when the finger itself moved
    virtual void OnDrag(const PointerEvent& event) = 0;
};
struct IEndDrag {
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};

}  // namespace engine
