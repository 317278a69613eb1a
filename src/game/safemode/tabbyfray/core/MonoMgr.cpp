#include "game/safemode/tabbyfray/core/MonoMgr.h"
