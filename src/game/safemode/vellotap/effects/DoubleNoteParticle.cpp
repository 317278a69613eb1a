#include "game/safemode/vellotap/effects/DoubleNoteParticle.h"
