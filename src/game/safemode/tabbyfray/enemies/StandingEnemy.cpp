#include "game/safemode/tabbyfray/enemies/StandingEnemy.h"
