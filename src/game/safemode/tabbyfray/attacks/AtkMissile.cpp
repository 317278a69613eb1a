#include "game/safemode/tabbyfray/attacks/AtkMissile.h"
