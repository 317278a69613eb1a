#include "game/player/PlayerDataService.h"
