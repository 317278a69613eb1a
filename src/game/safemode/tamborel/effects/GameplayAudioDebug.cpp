#include "game/safemode/tamborel/effects/GameplayAudioDebug.h"
