#include "game/safemode/tabbyfray/view/BackgroundManager.h"
