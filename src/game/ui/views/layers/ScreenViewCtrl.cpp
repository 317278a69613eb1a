#include "game/ui/views/layers/ScreenViewCtrl.h"
