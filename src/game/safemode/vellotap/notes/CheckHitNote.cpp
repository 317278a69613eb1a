#include "game/safemode/vellotap/notes/CheckHitNote.h"
