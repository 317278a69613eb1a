#include "game/safemode/tabbyfray/panels/MagicPanel.h"
