#include "game/config/app/BaseAdSdk.h"
