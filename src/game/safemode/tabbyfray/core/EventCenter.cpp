#include "game/safemode/tabbyfray/core/EventCenter.h"
