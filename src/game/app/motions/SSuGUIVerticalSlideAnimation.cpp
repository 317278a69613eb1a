#include "game/app/motions/SSuGUIVerticalSlideAnimation.h"
