#include "game/safemode/tabbyfray/core/EventCenter.h"

#include "game/safemode/tabbyfray/core/MonoMgr.h"
