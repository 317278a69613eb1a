#include "game/session/audio/EffectClips.h"
