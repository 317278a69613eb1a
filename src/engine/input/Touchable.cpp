#include "engine/input/Touchable.h"
