#include "game/themes/TileSet.h"
