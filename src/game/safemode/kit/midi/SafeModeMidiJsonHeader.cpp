#include "game/safemode/kit/midi/SafeModeMidiJsonHeader.h"
