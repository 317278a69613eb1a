#include "game/session/GamePlaySceneController.h"
