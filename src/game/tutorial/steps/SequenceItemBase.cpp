#include "game/tutorial/steps/SequenceItemBase.h"
