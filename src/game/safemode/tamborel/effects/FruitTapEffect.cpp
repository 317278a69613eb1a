#include "game/safemode/tamborel/effects/FruitTapEffect.h"
