#include "game/safemode/quillarc/play/RoadController.h"
