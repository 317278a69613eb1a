#pragma once
#include "engine/scene/Pool.h"

namespace game::safemode {

// The pool of a small game's scene, asked by components:
//
//     Note& note = SafeModePoolSystem::Instance()->SpawnInParent(*notePrefab, lane, place);
//     SafeModePoolSystem::Instance()->Return(note);
class SafeModePoolSystem final : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;
    static SafeModePoolSystem* Instance();  // of the newest scene

    template <class T>
    T& Spawn(const T& original, engine::Vec3 position, engine::Quat rotation = {1, 0, 0, 0}) {
        engine::Entity& copy = pool_.Take(original.Owner());
        copy.SetPosition(position);
        copy.SetRotation(rotation);
        return *copy.Get<T>();
    }
    template <class T>
    T& SpawnInParent(const T& original, engine::Entity& parent, engine::Vec3 localPosition,
                     engine::Quat rotation = {1, 0, 0, 0}) {
        engine::Entity& copy = pool_.Take(original.Owner(), &parent);
        copy.SetLocalPosition(localPosition);
        copy.SetLocalRotation(rotation);
        return *copy.Get<T>();
    }
    void Return(engine::Component& one) { pool_.Return(one.Owner()); }
    void Prepare(const engine::Component& original, std::size_t count, engine::Entity* parent = nullptr) {
        pool_.Prepare(original.Owner(), count, parent);
    }
    DESCRIBED(SafeModePoolSystem)

private:
    void OnCreated() override;
    engine::Pool pool_;
};

}  // namespace game::safemode
