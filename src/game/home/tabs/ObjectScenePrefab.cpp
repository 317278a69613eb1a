#include "game/home/tabs/ObjectScenePrefab.h"
