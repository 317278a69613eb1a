#include "game/safemode/tabbyfray/enemies/EnemyThrowSkillHigh.h"
