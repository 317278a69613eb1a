#include "game/safemode/brawnlark/sound/Sound.h"
