#include "game/safemode/tabbyfray/attacks/BoomObj.h"
