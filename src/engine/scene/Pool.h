#pragma once
#include <deque>

#include "engine/scene/Entity.h"

namespace engine {

// Copies of templates and other objects that are used again instead of being made anew.
//
//     Entity& spark = pool.Take(*sparkTemplate, &field);
//     pool.Return(spark);
//
// A copy that rests is inactive and stays where it was in the hierarchy; it goes with its scene like any other object.
class Pool {
public:
    // With a limit, that many copies of one original are out at most: the next one takes back the oldest.
    explicit Pool(std::size_t limit = 0) : limit_(limit) {}

    // An active copy, at the place of its original: the one that has rested longest, or a new one.
    Entity& Take(const Entity& original, Entity* parent = nullptr);
    void Return(Entity& copy);  // a second time, or for what is no copy of this pool, does nothing
    Routine ReturnAfter(double seconds, Ref<Entity> copy);  // to be started by a component that lives as long as this
    void Prepare(const Entity& original, std::size_t count, Entity* parent = nullptr);  // while nobody is in a hurry
    void Add(const Entity& original, Entity& copy);  // one that was made elsewhere; it rests from now on
    void ReturnAll();
    void Clear();  // destroys all copies

    std::size_t Out() const;  // how many are in use

private:
    struct Copies {
        Ref<const Entity> original;
        std::deque<Ref<Entity>> resting, out;  // each with the oldest first
    };
    Copies& Of(const Entity& original);
    std::vector<Copies> kinds_;
    std::size_t limit_;
};

}  // namespace engine
