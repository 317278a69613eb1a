#include "game/safemode/vellotap/kit/CoroutineRunner.h"
