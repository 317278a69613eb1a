#include "game/home/widgets/loading/LoadingSceneController.h"
