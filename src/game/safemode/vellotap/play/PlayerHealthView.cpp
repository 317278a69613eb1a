#include "game/safemode/vellotap/play/PlayerHealthView.h"
