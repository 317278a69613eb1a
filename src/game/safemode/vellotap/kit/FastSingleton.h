#pragma once
#include "engine/base/Log.h"
#include "game/kit/singletons/TheOnly.h"

namespace game::vellotap {

// A component of which there is one, made when it is first asked for. A later one goes by itself; its object stays.
template <class T>
class FastSingleton : public engine::Component {
public:
    static T& instanceSafe() {
        if (T* known = TheOnly<T>().Get()) return *known;
        T* found = engine::TheWorld().FindAny<T>();
        if (!found) found = &engine::Create(std::string(engine::TypeOf<T>().fullName)).template Add<T>();
        TheOnly<T>() = found;
        return *found;
    }
    static bool instantiated() { return TheOnly<T>().Get() != nullptr; }

protected:
    void OnCreated() override {
        engine::Ref<T>& known = TheOnly<T>();
        if (!known) known = static_cast<T*>(this);
        if (known == static_cast<T*>(this)) return;
        engine::LogWarning("Singleton " + std::string(engine::TypeOf<T>().fullName) + " is already exists.");
        engine::Destroy(*this);
    }
    void OnDestroyed() override {
        if (TheOnly<T>().Get() == this) TheOnly<T>() = nullptr;
    }
};

}  // namespace game::vellotap
