#include "game/effects/camera/SpamNoteCameraShakeEffect.h"
