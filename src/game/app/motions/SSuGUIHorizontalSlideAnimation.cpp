#include "game/app/motions/SSuGUIHorizontalSlideAnimation.h"
