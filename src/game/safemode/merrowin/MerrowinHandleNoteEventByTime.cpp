#include "game/safemode/merrowin/MerrowinHandleNoteEventByTime.h"
