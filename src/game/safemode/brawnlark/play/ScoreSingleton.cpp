#include "game/safemode/brawnlark/play/ScoreSingleton.h"
