#include "game/safemode/tabbyfray/enemies/WarningShrink.h"
