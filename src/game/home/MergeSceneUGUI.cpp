#include "game/home/MergeSceneUGUI.h"
