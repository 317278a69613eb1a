#include "game/safemode/tabbyfray/scenery/AnimationPrefabConfig.h"
