#include "game/gameplay/tiles/red/TileShortRed.h"
