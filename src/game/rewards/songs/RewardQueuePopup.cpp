#include "game/rewards/songs/RewardQueuePopup.h"
