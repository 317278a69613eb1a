#pragma once
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

namespace game::brawnlark {

// A component that all others can reach. On a root object it outlives its scene, below another it ends with it; a
// second one takes its object away.
template <class T>
class Singleton : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;
    static T* Instance() { return Known()->Get(); }

protected:
    void OnCreated() override {
        if (Instance() && Instance() != this) return engine::Destroy(Owner());
        *Known() = static_cast<T*>(this);
        if (!Owner().Parent()) GetWorld().MakePersistent(Owner());
    }

private:
    static const engine::PerRun<engine::Ref<T>>& Known() {
        static engine::PerRun<engine::Ref<T>> known;
        return known;
    }
};

}  // namespace game::brawnlark
