#include "game/safemode/vellotap/notes/BezierPathManager.h"
