#include "game/app/motions/PopupMotion.h"
