#include "game/safemode/brawnlark/sound/SongData.h"
