#include "engine/space/Space.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Pointers.h"
#include "engine/scene/World.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "engine/time/FrameLoop.h"

namespace engine {
namespace {

bool Meet(const Rect& a, const Rect& b) {
    return a.x <= b.Right() && b.x <= a.Right() && a.y <= b.Top() && b.y <= a.Top();
}
bool IsOn(const Collider& collider, LayerMask layers) { return layers >> (collider.Owner().layer & 31) & 1; }

// Contacts go to the collider's own object and to that of the body that carries it.
Entity* Carrier(const Collider& collider) {
    Body* body = collider.Owner().GetAbove<Body>();
    return body ? &body->Owner() : nullptr;
}
bool Listens(const Entity* object) {
    if (!object) return false;
    const auto parts = object->Components();
    return std::any_of(parts.begin(), parts.end(), [](Component* c) {
        return c->Active() && c->GetType().hooks & (ContactEnterHook | ContactStayHook | ContactExitHook);
    });
}
bool Listens(const Collider& collider) { return Listens(&collider.Owner()) || Listens(Carrier(collider)); }

void Tell(Hook hook, Collider& own, Collider& other) {
    Entity* carrier = Carrier(own);
    TheWorld().SendContact(own.Owner(), hook, {own, other});
    if (carrier && carrier != &own.Owner()) TheWorld().SendContact(*carrier, hook, {own, other});
}

}  // namespace

Space& TheSpace() {
    static PerRun<Space> space;
    return *space;
}

Space::Space() {
    TheFrameLoop().Add(Phase::Contacts, {this, &Space::Step});
    ThePointers().Add(*this);
}

void Space::Remove(Collider& collider) {
    std::erase(colliders_, &collider);
    std::vector<Ref<Collider>> left;
    std::erase_if(touching_, [&](const Pair& pair) {
        if (pair.a != &collider && pair.b != &collider) return false;
        left.push_back(pair.a == &collider ? pair.b : pair.a);
        return true;
    });
    for (const Ref<Collider>& other : left) {
        if (other) Tell(ContactExitHook, *other, collider);
    }
}

std::vector<Collider*> Space::In(const Outline& area, LayerMask layers) const {
    const Rect box = area.Box();
    std::vector<Collider*> found;
    for (Collider* c : colliders_) {
        if (IsOn(*c, layers) && Meet(c->Box(), box) && Overlap(c->World(), area)) found.push_back(c);
    }
    std::stable_sort(found.begin(), found.end(),
                     [](Collider* a, Collider* b) { return a->Owner().Position().z < b->Owner().Position().z; });
    return found;
}
std::vector<Collider*> Space::At(Vec2 point, LayerMask layers) const { return In({{point}}, layers); }
std::vector<Collider*> Space::InCircle(Vec2 center, float radius, LayerMask layers) const {
    return In({{center}, radius}, layers);
}
std::vector<Collider*> Space::InBox(Vec2 center, Vec2 size, float degrees, LayerMask layers) const {
    const float turn = glm::radians(degrees);
    const Vec2 x = Vec2(std::cos(turn), std::sin(turn)) * (size.x / 2),
               y = Vec2(-std::sin(turn), std::cos(turn)) * (size.y / 2);
    return In({{center - x - y, center + x - y, center + x + y, center - x + y}}, layers);
}
std::vector<Collider*> Space::Touching(const Collider& collider, LayerMask layers) const {
    std::vector<Collider*> found = In(collider.World(), layers);
    std::erase(found, &collider);
    return found;
}

std::vector<RayHit> Space::Along(Vec2 from, Vec2 direction, float length, LayerMask layers) const {
    std::vector<RayHit> hits;
    if (direction == Vec2(0)) return hits;
    direction = glm::normalize(direction);
    for (Collider* c : colliders_) {
        if (!IsOn(*c, layers)) continue;
        if (const auto hit = HitByRay(c->World(), from, direction, length)) {
            hits.push_back({c, from + direction * hit->distance, hit->normal, hit->distance});
        }
    }
    std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
    return hits;
}

void Space::Collect(Vec2 screen, std::vector<PointerHit>& hits) {
    for (const Camera* camera : TheDrawing().Cameras()) {
        if (camera->target || !camera->PixelRect().Contains(screen)) continue;
        const Vec2 world = camera->ScreenToWorld(Vec3(screen, 0));
        for (Collider* collider : At(world, camera->cullingMask)) {
            const Entity& object = collider->Owner();
            const Renderer* renderer = object.Get<Renderer>();
            const DrawOrder order = renderer ? renderer->Order() : DrawOrder();
            PointerHit hit;
            hit.object = collider->Owner();
            hit.z = object.Position().z;
            hit.world = Vec3(world, hit.z);
            hit.camera = camera->depth;
            hit.sortingLayer = order.layer;
            hit.sortingOrder = order.order;
            hits.push_back(hit);
        }
    }
}
std::optional<Vec2> Space::PlaceOf(const Entity& object) const {
    const Collider* collider = object.GetBelow<Collider>();
    if (!collider) return {};
    const Vec2 middle = collider->Box().Center();
    for (const Camera* camera : TheDrawing().Cameras()) {
        if (camera->target || !IsOn(*collider, camera->cullingMask)) continue;
        const Vec2 screen = camera->WorldToScreen(Vec3(middle, 0));
        if (camera->PixelRect().Contains(screen)) return screen;
    }
    return {};
}

std::vector<Space::Pair> Space::FindPairs() const {
    std::vector<Pair> pairs;
    for (Collider* a : colliders_) {
        if (!Listens(*a)) continue;
        for (Collider* b : colliders_) {
            if (a == b || !Meet(a->Box(), b->Box()) || &a->Owner() == &b->Owner()) continue;
            const Entity* carrier = Carrier(*a);
            if ((carrier && carrier == Carrier(*b)) || !Overlap(a->World(), b->World())) continue;
            pairs.push_back(a < b ? Pair{a, b} : Pair{b, a});
        }
    }
    std::sort(pairs.begin(), pairs.end());
    pairs.erase(std::unique(pairs.begin(), pairs.end()), pairs.end());
    return pairs;
}

void Space::Step() {
    for (const Ref<Body> body : std::vector<Body*>(bodies_)) {
        if (body && body->Active()) body->Move();
    }
    struct Change {
        Hook hook;
        Ref<Collider> a, b;
    };
    std::vector<Change> changes;
    const std::vector<Pair> before = std::exchange(touching_, FindPairs());
    for (const Pair& pair : before) {
        const bool stays = std::binary_search(touching_.begin(), touching_.end(), pair);
        changes.push_back({stays ? ContactStayHook : ContactExitHook, pair.a, pair.b});
    }
    for (const Pair& pair : touching_) {
        if (!std::binary_search(before.begin(), before.end(), pair)) {
            changes.push_back({ContactEnterHook, pair.a, pair.b});
        }
    }
    for (const auto& [hook, a, b] : changes) {  // a handler may end either of them
        if (a && b && a->Active() && b->Active()) Tell(hook, *a, *b);
        if (a && b && a->Active() && b->Active()) Tell(hook, *b, *a);
    }
}

}  // namespace engine
