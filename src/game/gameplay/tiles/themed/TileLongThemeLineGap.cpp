#include "game/gameplay/tiles/themed/TileLongThemeLineGap.h"
