#include "game/safemode/tabbyfray/panels/RestartPanel.h"
