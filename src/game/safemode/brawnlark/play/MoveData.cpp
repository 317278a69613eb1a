#include "game/safemode/brawnlark/play/MoveData.h"
