#include "game/themes/ThemeController.h"
