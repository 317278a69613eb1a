#include "game/safemode/tabbyfray/tables/LocalizationMono.h"
