#include "game/ui/slides/AnimMenuControll.h"
