#include "game/safemode/vellotap/popups/SystemPopup.h"
