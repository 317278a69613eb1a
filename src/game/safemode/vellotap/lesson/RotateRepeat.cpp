#include "game/safemode/vellotap/lesson/RotateRepeat.h"
