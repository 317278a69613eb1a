#include "game/themes/ActionPhaseBGMainGameController.h"
