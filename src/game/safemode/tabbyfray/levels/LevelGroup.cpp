#include "game/safemode/tabbyfray/levels/LevelGroup.h"
