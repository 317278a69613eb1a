#pragma once
#include "game/kit/singletons/PlacedSingleton.h"

namespace game::brawnlark {

template <class T>
using Singleton = PlacedSingleton<T, SingletonHome::WholeRun, SecondCopy::TakesItsObject>;

}  // namespace game::brawnlark
