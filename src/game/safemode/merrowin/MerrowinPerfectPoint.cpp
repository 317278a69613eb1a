#include "game/safemode/merrowin/MerrowinPerfectPoint.h"
