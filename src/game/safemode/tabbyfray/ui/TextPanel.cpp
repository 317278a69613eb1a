#include "game/safemode/tabbyfray/ui/TextPanel.h"
