#include "game/effects/camera/CameraOrthographicSizeShaker.h"
