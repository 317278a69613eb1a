#include "game/safemode/tabbyfray/scenery/RotateObj.h"
