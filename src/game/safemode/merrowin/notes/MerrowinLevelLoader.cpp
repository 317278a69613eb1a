#include "game/safemode/merrowin/notes/MerrowinLevelLoader.h"
