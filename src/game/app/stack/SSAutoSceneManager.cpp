#include "game/app/stack/SSAutoSceneManager.h"
