#include "game/config/app/SDKInfoSO.h"
