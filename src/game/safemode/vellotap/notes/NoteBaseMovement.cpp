#include "game/safemode/vellotap/notes/NoteBaseMovement.h"
