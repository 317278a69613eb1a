#pragma once
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

namespace game::tamborel {

// A component that everybody in the scene can reach. A second one leaves its object; one of the next scene takes over.
template <class T>
class SingletonMono : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;
    static T* Instance() { return Known()->Get(); }

protected:
    virtual void Init() {}
    void OnCreated() override {
        if (Instance() && Instance() != this) return engine::Destroy(static_cast<engine::Component&>(*this));
        *Known() = static_cast<T*>(this);
        Init();
    }

private:
    static const engine::PerRun<engine::Ref<T>>& Known() {
        static engine::PerRun<engine::Ref<T>> known;
        return known;
    }
};

}  // namespace game::tamborel
