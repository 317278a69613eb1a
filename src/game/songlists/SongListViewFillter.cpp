#include "game/songlists/SongListViewFillter.h"
