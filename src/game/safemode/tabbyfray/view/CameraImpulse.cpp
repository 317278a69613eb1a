#include "game/safemode/tabbyfray/view/CameraImpulse.h"
