#include "game/safemode/kit/effects/BlockData.h"
