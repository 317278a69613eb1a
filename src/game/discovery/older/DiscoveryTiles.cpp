#include "game/discovery/older/DiscoveryTiles.h"
