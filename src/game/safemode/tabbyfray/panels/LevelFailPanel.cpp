#include "game/safemode/tabbyfray/panels/LevelFailPanel.h"
