#include "game/safemode/merrowin/MerrowinLevelLoader.h"
