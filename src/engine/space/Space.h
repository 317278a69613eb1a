#pragma once
#include "engine/base/PerRun.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/space/Outline.h"

namespace engine {

class Collider;
class Body;

using LayerMask = std::uint32_t;  // a bit for each layer of objects
inline constexpr LayerMask kAllLayers = ~LayerMask{0};

struct RayHit {
    Collider* collider = nullptr;
    Vec2 point{0}, normal{0};
    float distance = 0;
};

// All colliders that are on, where this frame's code has put them.
class Space : private IPointerTargets {
public:
    Space();

    // --- what is there, nearest (smallest z) first
    std::vector<Collider*> At(Vec2 point, LayerMask layers = kAllLayers) const;
    std::vector<Collider*> InCircle(Vec2 center, float radius, LayerMask layers = kAllLayers) const;
    std::vector<Collider*> InBox(Vec2 center, Vec2 size, float degrees = 0, LayerMask layers = kAllLayers) const;
    std::vector<Collider*> Touching(const Collider& collider, LayerMask layers = kAllLayers) const;
    std::vector<Collider*> In(const Outline& area, LayerMask layers = kAllLayers) const;
    // --- along a ray, in the order it meets them; one that it begins in comes first
    std::vector<RayHit> Along(Vec2 from, Vec2 direction, float length, LayerMask layers = kAllLayers) const;

    Vec2 gravity{0, -9.81f};

private:
    friend class Collider;
    friend class Body;
    struct Pair {
        Collider *a, *b;
        friend auto operator<=>(const Pair&, const Pair&) = default;
    };
    void Add(Collider& collider) { colliders_.push_back(&collider); }
    void Remove(Collider& collider);
    // --- fingers meet what the cameras show
    void Collect(Vec2 screen, std::vector<PointerHit>& hits) override;
    std::optional<Vec2> PlaceOf(const Entity& object) const override;

    void Step();  // after each fixed step: bodies, then contacts
    std::vector<Pair> FindPairs() const;

    std::vector<Collider*> colliders_;
    std::vector<Body*> bodies_;
    std::vector<Pair> touching_;  // sorted
};

Space& TheSpace();

}  // namespace engine
