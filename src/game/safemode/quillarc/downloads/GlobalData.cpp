#include "game/safemode/quillarc/downloads/GlobalData.h"
