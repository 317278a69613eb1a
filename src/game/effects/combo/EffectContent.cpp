#include "game/effects/combo/EffectContent.h"
