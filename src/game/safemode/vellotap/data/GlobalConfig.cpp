#include "game/safemode/vellotap/data/GlobalConfig.h"
