#include "game/assets/moodchange/DynamicMoodchangeSoundSO.h"
