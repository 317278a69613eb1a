#include "game/effects/EffectPlayer.h"
