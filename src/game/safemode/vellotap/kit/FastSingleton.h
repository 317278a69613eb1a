#pragma once
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace game::vellotap {

// A component of which there is one, made when it is first asked for. A later one goes by itself; its object stays.
template <class T>
class FastSingleton : public engine::Component {
public:
    static T& instanceSafe() {
        if (T* known = Known()->Get()) return *known;
        T* found = engine::TheWorld().FindAny<T>();
        if (!found) found = &engine::Create(std::string(engine::TypeOf<T>().fullName)).template Add<T>();
        *Known() = found;
        return *found;
    }
    static bool instantiated() { return Known()->Get() != nullptr; }

protected:
    void OnCreated() override {
        engine::Ref<T>& known = *Known();
        if (!known) known = static_cast<T*>(this);
        if (known == static_cast<T*>(this)) return;
        engine::LogWarning("Singleton " + std::string(engine::TypeOf<T>().fullName) + " is already exists.");
        engine::Destroy(*this);
    }
    void OnDestroyed() override {
        if (Known()->Get() == this) *Known() = nullptr;
    }

private:
    static const engine::PerRun<engine::Ref<T>>& Known() {
        static engine::PerRun<engine::Ref<T>> known;
        return known;
    }
};

}  // namespace game::vellotap
