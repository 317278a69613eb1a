#pragma once
// What nearly every file of the game uses, precompiled for all of them.
#include "engine/base/Any.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/Math.h"
#include "engine/base/PerRun.h"
#include "engine/base/Prelude.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
