#include "game/safemode/tabbyfray/beat/AdjustRhythm.h"
