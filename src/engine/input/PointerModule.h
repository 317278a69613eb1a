#pragma once
#include "engine/input/Pointer.h"
#include "engine/input/Touch.h"

namespace engine {

// Turns the frame's touches into pointer events. The game may derive one that holds them back for a while.
class PointerModule {
public:
    virtual ~PointerModule() = default;
    virtual void Process();  // once a frame, when touches and keys are known
    virtual bool HoldsTouches() const { return false; }
    void EndPresses();                      // without a click
    static bool TakesPress(Entity& under);  // or a finger that comes down there now is not heard of

private:
    // An object that took part in a touch. Once it was switched off its part is over, even if it is on again.
    struct Part {
        Ref<Entity> object;
        std::uint32_t turn = 0;
        Part() = default;
        explicit Part(Entity* entity);
        Entity* Get() const;
    };
    struct Finger {
        std::uint32_t press = 0;
        PointerEvent event;
        Part pressed, clicked, dragged;
        Ref<Entity> behind;  // what it clicks: a button that gives way there bares it
        std::vector<Part> entered;  // innermost first
    };

    Finger& FingerOf(const Touch& touch);
    void Hover(Finger& finger, Entity* over);
    void Press(Finger& finger);
    void Drag(Finger& finger);
    void Release(Finger& finger, bool tapped);

    std::vector<Finger> fingers_;
};

}  // namespace engine
