#include "game/tiles/red/TileShortRed.h"
