#include "game/safemode/tabbyfray/panels/GameEndPanel.h"
