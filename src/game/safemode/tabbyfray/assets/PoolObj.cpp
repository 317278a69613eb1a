#include "game/safemode/tabbyfray/assets/PoolObj.h"
