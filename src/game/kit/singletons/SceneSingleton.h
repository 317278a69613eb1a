#pragma once
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

namespace game {

// Where a scene singleton that no scene holds is put when it is first asked for.
enum class SingletonHome : std::uint8_t { ActiveScene, WholeRun };

// A component of which the game wants one: whoever asks gets the one that a loaded scene holds, or a new one on an
// object of its own.
//
//     class PlayerDataService : public SingletonMono<PlayerDataService> { ... DESCRIBED(PlayerDataService) };
//     PlayerDataService::Instance().Save();
template <class T, SingletonHome home, char mark>
class SceneSingleton : public engine::Component {
public:
    static T& Instance() {
        T* live = Known()->Get();
        return live ? *live : FindOrCreate();
    }
    // Without `autoNew` only what is known already, possibly nothing; with it the scenes are searched anew.
    static T* GetInstance(bool autoNew) { return autoNew ? &FindOrCreate() : Known()->Get(); }
    static bool IsInstanceValid() { return Known()->Get() != nullptr; }

private:
    static const engine::PerRun<engine::Ref<T>>& Known() {
        static engine::PerRun<engine::Ref<T>> known;
        return known;
    }
    static T& FindOrCreate() {
        T* found = engine::TheWorld().FindAny<T>();
        if (!found) {
            const std::string name(engine::TypeOf<T>().name);
            engine::Entity& object = engine::Create(mark ? "[" + (mark + name) + "]" : name);
            if (home == SingletonHome::WholeRun) engine::TheWorld().MakePersistent(object);
            found = &object.Add<T>();
        }
        *Known() = found;
        return *found;
    }
};

// Lives as long as its scene; the next who asks gets a new one.
template <class T>
using SingletonMono = SceneSingleton<T, SingletonHome::ActiveScene, '@'>;
// Made once, for the whole run.
template <class T>
using SingletonMonoDontDestroy = SceneSingleton<T, SingletonHome::WholeRun, '@'>;
template <class T>
using MonoSingleton = SceneSingleton<T, SingletonHome::WholeRun, '\0'>;

}  // namespace game
