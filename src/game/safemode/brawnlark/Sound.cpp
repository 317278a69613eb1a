#include "game/safemode/brawnlark/Sound.h"

#include "engine/sound/Clip.h"
