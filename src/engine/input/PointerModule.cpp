#include "engine/input/PointerModule.h"

#include <fmt/format.h>

#include "engine/draw/Screen.h"
#include "engine/host/Journal.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/input/PressGate.h"
#include "engine/input/PressRank.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

constexpr float kDragInches = 0.05f;    // what a finger may slip before it drags
constexpr double kSecondTap = 0.3;      // seconds in which the second of two quick taps comes
constexpr float kSecondInches = 0.25f;  // and how far from the first

bool AreWithin(float inches, Vec2 a, Vec2 b) { return glm::length(a - b) < inches * TheScreen().dpi; }

template <class Handler>
bool Handles(const Entity& entity) {
    const auto parts = entity.Components();
    return std::any_of(parts.begin(), parts.end(),
                       [](Component* c) { return c->Active() && dynamic_cast<Handler*>(c); });
}
template <class Handler>
Entity* NearestHandler(Entity* entity) {
    while (entity && !Handles<Handler>(*entity)) entity = entity->Parent();
    return entity;
}
// To every such component of the object; what one of them does wrong ends only its own call.
template <class Handler, class Event>
void Send(Entity* entity, void (Handler::*method)(Event&), std::type_identity_t<Event>& event) {
    if (!entity || !Handles<Handler>(*entity)) return;
    constexpr std::string_view what = NameOf<Handler>().substr(sizeof "engine::I" - 1);  // "PointerUp"
    if (TheJournal().On() && !std::is_same_v<Handler, IDrag>) {
        TheJournal().Note("touch", fmt::format("{} {} {}", event.finger, what, entity->name));
    }
    for (const Ref<Component> part : entity->GetAll<Component>()) {
        if (!part || !part->Active()) continue;
        if (auto* handler = dynamic_cast<Handler*>(part.Get())) {
            TheWorld().Call(*part, what.data(), [&] { (handler->*method)(event); });
        }
    }
}

// The nearest hit, unless it is ranked: then the one that is pressed already, or else the one that ranks highest.
PointerHit ChooseHit(const std::vector<PointerHit>& hits, const Entity* pressed) {
    const PointerHit* best = hits.empty() ? nullptr : &hits.front();
    int bestRank = std::numeric_limits<int>::min();
    for (const PointerHit& hit : hits) {
        const Entity* handler = NearestHandler<IPointerDown>(hit.object.Get());
        const IPressRank* ranked = handler ? handler->Get<IPressRank>() : nullptr;
        if (!ranked) break;
        if (handler == pressed) return hit;
        if (ranked->PressRank() <= bestRank) continue;
        best = &hit;
        bestRank = ranked->PressRank();
    }
    return best ? *best : PointerHit();
}

Ref<Entity> Behind(const Entity& object, Vec2 at) {
    const std::vector<PointerHit> hits = ThePointers().HitsAt(at);
    const auto isBehind = [&](const PointerHit& hit) { return hit.object && !hit.object->IsBelow(object); };
    const auto first = std::ranges::find_if(hits, isBehind);
    return first != hits.end() ? first->object : nullptr;
}

}  // namespace

PointerModule::Part::Part(Entity* entity) : object(entity), turn(entity ? entity->Turn() : 0) {}
Entity* PointerModule::Part::Get() const {
    return object && object->Active() && object->Turn() == turn ? object.Get() : nullptr;
}

void PointerModule::Process() {
    const std::vector<Touch> touches = TheInput().Touches();
    for (Finger& finger : fingers_) {  // whose end was not seen, as a derived module held touches back
        const auto same = [&](const Touch& touch) { return touch.press == finger.press; };
        if (std::none_of(touches.begin(), touches.end(), same)) Release(finger, false);
    }
    for (const Touch& touch : touches) {
        Finger& finger = FingerOf(touch);
        finger.event.current = Under(finger, touch.position);
        finger.event.current.screen = touch.position;
        finger.event.moved = touch.moved;
        Hover(finger, finger.event.current.object.Get());
        if (touch.phase == TouchPhase::Began) Press(finger);
        if (touch.moved != Vec2(0)) Drag(finger);
        if (touch.Over()) Release(finger, touch.phase == TouchPhase::Ended);
    }
    std::erase_if(fingers_, [](const Finger& finger) { return finger.press == 0; });
}

PointerModule::Finger& PointerModule::FingerOf(const Touch& touch) {
    const auto known =
        std::find_if(fingers_.begin(), fingers_.end(), [&](const Finger& f) { return f.press == touch.press; });
    if (known != fingers_.end()) return *known;
    Finger& finger = fingers_.emplace_back();
    finger.press = touch.press;
    finger.event.finger = touch.finger;
    finger.event.press.screen = touch.position;
    return finger;
}

// Enter and exit reach an object when the finger comes onto or leaves all that is below it.
void PointerModule::Hover(Finger& finger, Entity* over) {
    const std::vector<Part> before = std::exchange(finger.entered, {});
    for (Entity* entity = over; entity; entity = entity->Parent()) finger.entered.emplace_back(entity);
    const std::vector<Part> now = finger.entered;
    const auto has = [](const std::vector<Part>& parts, const Part& part) {
        return std::any_of(parts.begin(), parts.end(),
                           [&](auto& p) { return p.object == part.object && p.turn == part.turn; });
    };
    for (const Part& part : before) {
        if (!has(now, part)) Send(part.Get(), &IPointerExit::OnPointerExit, finger.event);
    }
    for (const Part& part : now) {
        if (!has(before, part)) Send(part.Get(), &IPointerEnter::OnPointerEnter, finger.event);
    }
}

// A button gives way under the finger, and at its edge what lies behind it comes to light. The finger is on the button
// all the same, until it moves.
PointerHit PointerModule::Under(const Finger& finger, Vec2 at) {
    const PointerHit hit = ChooseHit(ThePointers().HitsAt(at), finger.pressed.Get());
    const bool isStill = finger.clicked.Get() && AreWithin(kDragInches, at, finger.event.press.screen);
    return isStill && hit.object == finger.behind ? finger.event.press : hit;
}

// A button that goes once it is tapped leaves the rest of a double tap to what lies behind it.
bool PointerModule::IsSecondTap(const Entity& click, Vec2 at) const {
    const bool isQuick = TheClock().unscaledTime - lastClick_.when < kSecondTap;
    if (!isQuick || lastClick_.object == &click || !AreWithin(kSecondInches, at, lastClick_.at)) return false;
    const std::vector<PointerHit> there = ThePointers().HitsAt(lastClick_.at);
    const Entity* now = there.empty() ? nullptr : NearestHandler<IPointerClick>(there.front().object.Get());
    return !now || lastClick_.object != now;  // or the two lie side by side
}

bool PointerModule::Answers(Entity& object) {
    return NearestHandler<IPointerDown>(&object) || NearestHandler<IPointerClick>(&object);
}

bool PointerModule::TakesPress(Entity& under, Vec2 at) const {
    const Entity* click = NearestHandler<IPointerClick>(&under);
    if (!click) return true;
    for (const Entity* entity = click; entity; entity = entity->Parent()) {
        IPressGate* gate = entity->Get<IPressGate>();
        if (gate && !gate->TakesPress()) return false;
    }
    return !IsSecondTap(*click, at);
}

void PointerModule::Press(Finger& finger) {
    PointerEvent& event = finger.event;
    event.press = event.current;
    Entity* under = event.press.object.Get();
    const bool takes = under && TakesPress(*under, event.press.screen);
    Entity* click = takes ? NearestHandler<IPointerClick>(under) : nullptr;
    Entity* down = takes ? NearestHandler<IPointerDown>(under) : nullptr;
    finger.pressed = Part(down ? down : click);
    // Of several fingers on a button only the first one clicks it: nobody pays twice with two thumbs.
    const bool isTaken = click && std::ranges::any_of(fingers_, [&](Finger& f) { return f.clicked.Get() == click; });
    finger.clicked = Part(isTaken ? nullptr : click);
    finger.behind = finger.clicked.Get() ? Behind(*click, event.press.screen) : nullptr;
    finger.dragged = Part(NearestHandler<IDrag>(under));
    Send(down, &IPointerDown::OnPointerDown, event);
    Send(finger.dragged.Get(), &IPossibleDrag::OnPossibleDrag, event);
}

void PointerModule::Drag(Finger& finger) {
    PointerEvent& event = finger.event;
    if (!finger.dragged.Get()) return;
    if (!event.dragging) {
        if (!event.dragAtOnce && AreWithin(kDragInches, event.current.screen, event.press.screen)) return;
        event.dragging = true;
        if (finger.pressed.object != finger.dragged.object) {  // a list takes the finger from its button
            Send(std::exchange(finger.pressed, {}).Get(), &IPointerUp::OnPointerUp, event);
            finger.clicked = {};
        }
        Send(finger.dragged.Get(), &IBeginDrag::OnBeginDrag, event);
    }
    Send(finger.dragged.Get(), &IDrag::OnDrag, event);
}

void PointerModule::Release(Finger& finger, bool tapped) {
    finger.press = 0;
    PointerEvent& event = finger.event;
    const Part pressed = std::exchange(finger.pressed, {}), clicked = std::exchange(finger.clicked, {}),
               dragged = std::exchange(finger.dragged, {});
    Send(pressed.Get(), &IPointerUp::OnPointerUp, event);
    Entity* click = tapped ? clicked.Get() : nullptr;
    if (click && NearestHandler<IPointerClick>(event.current.object.Get()) == click) {
        lastClick_ = {click, event.current.screen, TheClock().unscaledTime};
        Send(click, &IPointerClick::OnPointerClick, event);
    }
    if (event.dragging) Send(dragged.Get(), &IEndDrag::OnEndDrag, event);
    event.dragging = false;
    Hover(finger, nullptr);
}

void PointerModule::EndPresses() {
    for (Finger& finger : fingers_) Release(finger, false);
}

}  // namespace engine
