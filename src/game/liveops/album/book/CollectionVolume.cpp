#include "game/liveops/album/book/CollectionVolume.h"
