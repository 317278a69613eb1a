#include "game/safemode/vellotap/charts/MidiParserConfig.h"
