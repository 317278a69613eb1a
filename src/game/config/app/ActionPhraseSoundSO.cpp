#include "game/config/app/ActionPhraseSoundSO.h"
