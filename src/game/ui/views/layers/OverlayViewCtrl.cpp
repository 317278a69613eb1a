#include "game/ui/views/layers/OverlayViewCtrl.h"
