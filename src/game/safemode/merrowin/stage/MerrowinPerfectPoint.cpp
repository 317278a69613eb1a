#include "game/safemode/merrowin/stage/MerrowinPerfectPoint.h"
