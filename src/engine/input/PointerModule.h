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
    void EndPresses();  // without a click
    // Whether a finger that comes down there now is heard of: the button may not want it yet (IPressGate), or it is the
    // second of two quick taps, and the first was for a button that has gone from there since.
    bool TakesPress(Entity& under, Vec2 at) const;
    static bool Answers(Entity& object);  // whether it, or something above it, wants to know of presses or clicks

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
        Ref<Entity> behind;         // that which it clicks, where it came down
        std::vector<Part> entered;  // innermost first
    };

    struct Click {
        Ref<Entity> object;
        Vec2 at{0};
        double when = -1e9;
    };

    Finger& FingerOf(const Touch& touch);
    static PointerHit Under(const Finger& finger, Vec2 at);
    bool IsSecondTap(const Entity& click, Vec2 at) const;
    void Hover(Finger& finger, Entity* over);
    void Press(Finger& finger);
    void Drag(Finger& finger);
    void Release(Finger& finger, bool tapped);

    std::vector<Finger> fingers_;
    Click lastClick_;
};

}  // namespace engine
