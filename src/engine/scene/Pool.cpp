#include "engine/scene/Pool.h"

#include "engine/scene/World.h"

namespace engine {

Pool::Copies& Pool::Of(const Entity& original) {
    for (Copies& kind : kinds_) {
        if (kind.original == &original) return kind;
    }
    return kinds_.emplace_back(Copies{&original, {}, {}});
}

Entity& Pool::Take(const Entity& original, Entity* parent) {
    Copies& kind = Of(original);
    const auto isGone = [](const Ref<Entity>& copy) { return !copy; };
    std::erase_if(kind.out, isGone);
    std::erase_if(kind.resting, isGone);
    if (limit_ > 0 && kind.out.size() >= limit_) Return(*Ref<Entity>(kind.out.front()));

    if (kind.resting.empty()) {
        Entity& copy = Copy(original, parent);
        Of(original).out.emplace_back(&copy);  // the copy's own hooks may have taken others
        copy.SetActive(true);
        return copy;
    }
    Entity& copy = *kind.resting.front();
    kind.resting.pop_front();
    kind.out.emplace_back(&copy);
    copy.SetParent(parent, Pose::KeepLocal);
    if (!copy.Placement()) copy.SetLocalPosition(original.LocalPosition());
    copy.SetLocalRotation(original.LocalRotation());
    copy.SetLocalScale(original.LocalScale());
    copy.SetActive(true);
    return copy;
}

void Pool::Return(Entity& copy) {
    for (Copies& kind : kinds_) {
        const auto found = std::ranges::find(kind.out, Ref<Entity>(&copy));
        if (found == kind.out.end()) continue;
        kind.out.erase(found);
        kind.resting.emplace_back(&copy);
        copy.SetActive(false);
        return;
    }
}

Routine Pool::ReturnAfter(double seconds, Ref<Entity> copy) {
    co_await Seconds(seconds);
    if (copy) Return(*copy);
}

void Pool::Prepare(const Entity& original, std::size_t count, Entity* parent) {
    for (std::size_t i = 0; i < count; ++i) {
        Entity& copy = TheWorld().Copy(original, parent, [](Entity& made) { made.SetActive(false); });
        Of(original).resting.emplace_back(&copy);
    }
}

void Pool::Add(const Entity& original, Entity& copy) {
    Of(original).out.emplace_back(&copy);
    Return(copy);
}

void Pool::ReturnAll() {
    std::vector<Ref<Entity>> all;
    for (const Copies& kind : kinds_) all.insert(all.end(), kind.out.begin(), kind.out.end());
    for (const Ref<Entity>& copy : all) {
        if (copy) Return(*copy);
    }
}

void Pool::Clear() {
    for (const Copies& kind : std::exchange(kinds_, {})) {
        for (const auto* copies : {&kind.out, &kind.resting}) {
            for (const Ref<Entity>& copy : *copies) {
                if (copy) Destroy(*copy);
            }
        }
    }
}

std::size_t Pool::Out() const {
    std::size_t count = 0;
    for (const Copies& kind : kinds_) {
        count += static_cast<std::size_t>(std::ranges::count_if(kind.out, [](const auto& copy) { return !!copy; }));
    }
    return count;
}

}  // namespace engine
