#include "game/tiles/choice/TileSetData.h"
