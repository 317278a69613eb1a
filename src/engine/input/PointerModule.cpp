#include "engine/input/PointerModule.h"

#include <fmt/format.h>

#include "engine/draw/Screen.h"
#include "engine/host/Journal.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/input/PressGate.h"
#include "engine/input/PressRank.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr float kDragInches = 0.05f;  // what a finger may slip before it drags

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

}  // namespace

PointerModule::Part::Part(Entity* entity) : object(entity), turn(entity ? entity->Turn() : 0) {}
Entity* PointerModule::Part::Get() const {
    return object && object->Active() && object->Turn() == turn ? object.Get() : nullptr;
}

void PointerModule::Process() {
    const std::vector<Touch> touches = TheInput().Touches();
    for (Finger& finger : fingers_) {  // touches whose end was held back
        const auto same = [&](const Touch& touch) { return touch.press == finger.press; };
        if (std::none_of(touches.begin(), touches.end(), same)) Release(finger, false);
    }
    for (const Touch& touch : touches) {
        Finger& finger = FingerOf(touch);
        finger.event.current = ChooseHit(ThePointers().HitsAt(touch.position), finger.pressed.Get());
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

bool PointerModule::TakesPress(Entity& under) {
    const Entity* click = NearestHandler<IPointerClick>(&under);
    IPressGate* gate = click ? click->Get<IPressGate>() : nullptr;
    return !gate || gate->TakesPress();
}

void PointerModule::Press(Finger& finger) {
    PointerEvent& event = finger.event;
    event.press = event.current;
    Entity* under = event.press.object.Get();
    const bool takes = under && TakesPress(*under);
    Entity* click = takes ? NearestHandler<IPointerClick>(under) : nullptr;
    Entity* down = takes ? NearestHandler<IPointerDown>(under) : nullptr;
    finger.clicked = Part(click);
    finger.behind = {};
    for (const PointerHit& hit : click ? ThePointers().HitsAt(event.press.screen) : std::vector<PointerHit>()) {
        if (!hit.object || hit.object->IsBelow(*click)) continue;
        finger.behind = hit.object;
        break;
    }
    finger.dragged = Part(NearestHandler<IDrag>(under));
    finger.pressed = Part(down ? down : click);
    Send(down, &IPointerDown::OnPointerDown, event);
    Send(finger.dragged.Get(), &IPossibleDrag::OnPossibleDrag, event);
}

void PointerModule::Drag(Finger& finger) {
    PointerEvent& event = finger.event;
    if (!finger.dragged.Get()) return;
    if (!event.dragging) {
        const float slip = event.dragAtOnce ? 0 : kDragInches * TheScreen().dpi;
        if (glm::length(event.current.screen - event.press.screen) < slip) return;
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
    // A button shrinks while it is pressed. At its edge the finger is on what lies behind it then.
    const bool stays = glm::length(event.current.screen - event.press.screen) < kDragInches * TheScreen().dpi;
    Entity* over = event.current.object.Get();
    if (click && (NearestHandler<IPointerClick>(over) == click || (stays && over == finger.behind.Get()))) {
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
