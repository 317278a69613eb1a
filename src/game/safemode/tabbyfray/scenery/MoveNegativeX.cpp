#include "game/safemode/tabbyfray/scenery/MoveNegativeX.h"
