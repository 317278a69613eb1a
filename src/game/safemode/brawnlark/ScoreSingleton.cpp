#include "game/safemode/brawnlark/ScoreSingleton.h"
