#include "game/safemode/merrowin/notes/MerrowinHandleNoteEventByTime.h"
