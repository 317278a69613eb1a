#include "game/safemode/tabbyfray/view/CameraShakeMgr.h"
