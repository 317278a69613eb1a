#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/singletons/TheOnly.h"
#include "game/safemode/vellotap/kit/SceneService.h"

namespace game::vellotap {

// A service of which a scene holds one. The first one that is created counts; later ones take their objects with them.
// Reading never makes one. What overrides a hook calls the one here first.
template <class T>
class Singleton : public SceneService {
public:
    static T* instance() { return TheOnly<T>().Get(); }
    static bool s_InstanceExists() { return instance() != nullptr; }
    static engine::Event<>& InstanceSet() {
        static engine::PerRun<engine::Event<>> raised;
        return *raised;
    }
    // Finds the service, or makes it when there is none.
    static T& SetInstance() {
        if (T* known = instance()) return *known;
        T* found = engine::TheWorld().FindAny<T>();
        if (!found) found = &engine::Create(std::string(engine::TypeOf<T>().name)).template Add<T>();
        TheOnly<T>() = found;
        return *found;
    }

protected:
    void OnCreated() override {
        if (instance() && instance() != this) return engine::Destroy(Owner());
        TheOnly<T>() = static_cast<T*>(this);
        InstanceSet()();
        if (isDontDestroy) SetKeepAcrossScenes();
    }
    void OnDestroyed() override {
        if (instance() == this) Forget();
    }
    static void Forget() { TheOnly<T>() = nullptr; }
};

}  // namespace game::vellotap
