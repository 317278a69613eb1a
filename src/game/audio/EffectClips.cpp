#include "game/audio/EffectClips.h"
