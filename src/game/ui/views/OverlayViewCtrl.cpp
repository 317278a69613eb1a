#include "game/ui/views/OverlayViewCtrl.h"
