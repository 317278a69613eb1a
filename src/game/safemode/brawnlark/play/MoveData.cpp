#include "game/safemode/brawnlark/play/MoveData.h"

#include "game/safemode/brawnlark/play/Note.h"
