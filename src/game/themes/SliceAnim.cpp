#include "game/themes/SliceAnim.h"
