#include "game/effects/designer/objects/ActivateObject.h"
