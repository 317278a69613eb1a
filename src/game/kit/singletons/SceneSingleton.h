#pragma once
#include "game/kit/singletons/TheOnly.h"

namespace game {

// Where a scene singleton that no scene holds is put when it is first asked for.
enum class SingletonHome : std::uint8_t { ActiveScene, WholeRun };

// A component of which the game wants one: whoever asks gets the one that a loaded scene holds, or a new one on an
// object of its own. Derive from one of the names below.
//
//     class PlayerDataService : public SingletonMonoDontDestroy<PlayerDataService> { ... };
//     PlayerDataService::Instance().Save();
template <class T, SingletonHome home, char mark>
class SceneSingleton : public engine::Component {
public:
    static T& Instance() {
        T* live = TheOnly<T>().Get();
        return live ? *live : FindOrCreate();
    }
    // Without `autoNew` only what is known already, possibly nothing; with it the scenes are searched anew.
    static T* GetInstance(bool autoNew) { return autoNew ? &FindOrCreate() : TheOnly<T>().Get(); }
    static bool IsInstanceValid() { return TheOnly<T>().Get() != nullptr; }

private:
    static T& FindOrCreate() {
        T* found = engine::TheWorld().FindAny<T>();
        if (!found) {
            const std::string name(engine::TypeOf<T>().name);
            engine::Entity& object = engine::Create(mark ? "[" + (mark + name) + "]" : name);
            if (home == SingletonHome::WholeRun) engine::TheWorld().MakePersistent(object);
            found = &object.Add<T>();
        }
        TheOnly<T>() = found;
        return *found;
    }
};

// Ends with its scene; the next who asks gets a new one.
template <class T>
using SingletonMono = SceneSingleton<T, SingletonHome::ActiveScene, '@'>;
// Stays for the whole run, unless a scene holds it: then it ends with that.
template <class T>
using SingletonMonoDontDestroy = SceneSingleton<T, SingletonHome::WholeRun, '@'>;
template <class T>
using MonoSingleton = SceneSingleton<T, SingletonHome::WholeRun, '\0'>;

}  // namespace game
