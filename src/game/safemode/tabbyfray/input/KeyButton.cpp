#include "game/safemode/tabbyfray/input/KeyButton.h"
