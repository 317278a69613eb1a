#include "game/safemode/kit/menu/SefeModePopupPause.h"
