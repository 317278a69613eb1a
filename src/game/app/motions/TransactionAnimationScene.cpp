#include "game/app/motions/TransactionAnimationScene.h"
