#include "engine/input/Tappable.h"
