#include "game/safemode/merrowin/MerrowinAudioGameplay.h"
