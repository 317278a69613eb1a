#include "game/tiles/themed/TileLongThemeLineGap.h"
