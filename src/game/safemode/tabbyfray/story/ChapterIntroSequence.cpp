#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
