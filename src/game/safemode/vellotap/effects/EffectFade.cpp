#include "game/safemode/vellotap/effects/EffectFade.h"
