#include "game/safemode/tabbyfray/levels/LevelCreate.h"
