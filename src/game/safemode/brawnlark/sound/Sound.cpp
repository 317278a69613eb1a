#include "game/safemode/brawnlark/sound/Sound.h"

#include "engine/sound/Clip.h"
