#pragma once
#include "game/kit/singletons/SceneSingleton.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game::quillarc {

// One component of a kind: the one that a scene holds, or a new one on an object called "[@Name]".
template <class T>
using SingletonMono = game::SingletonMono<T>;  // ends with its scene
template <class T>
using SingletonMonoDontDestroy = game::SingletonMonoDontDestroy<T>;  // lasts for the whole run
template <class T>
using Singleton = game::SingletonOf<T>;  // no component, but a plain object

}  // namespace game::quillarc
