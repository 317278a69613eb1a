#include "game/safemode/tabbyfray/panels/BeginPanel.h"
