#include "game/safemode/sablestep/maps/GameModeDataAsset.h"  // registers it
