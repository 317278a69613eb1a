#pragma once
// What nearly every file of the game uses, precompiled for all of them.
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Prelude.h"
#include "engine/base/events/Event.h"
#include "engine/base/math/Math.h"
#include "engine/base/types/Any.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
