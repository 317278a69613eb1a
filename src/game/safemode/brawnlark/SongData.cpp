#include "game/safemode/brawnlark/SongData.h"
