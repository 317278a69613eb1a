#pragma once
// AT_LOAD(AddScriptCommand("songs", &ListSongs)); in any .cpp: called as the program is loaded, before main().
#include "engine/base/types/Each.h"

#define AT_LOAD(...) static const bool ENGINE_CAT(atLoad, __COUNTER__) = __VA_ARGS__
