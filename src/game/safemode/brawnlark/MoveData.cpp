#include "game/safemode/brawnlark/MoveData.h"

#include "game/safemode/brawnlark/Note.h"
