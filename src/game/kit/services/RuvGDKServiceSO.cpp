#include "game/kit/services/RuvGDKServiceSO.h"
