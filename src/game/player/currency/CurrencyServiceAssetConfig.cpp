#include "game/player/currency/CurrencyServiceAssetConfig.h"
