#include "game/result/card/SongResultCardView.h"
