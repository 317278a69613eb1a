#include "game/effects/camera/JudgementLine.h"
