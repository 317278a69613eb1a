#include "game/safemode/tabbyfray/scenery/ScaleAnimationConfig.h"
