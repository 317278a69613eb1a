#include "game/gameplay/tiles/choice/TileSetData.h"
