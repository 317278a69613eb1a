#include "game/rewards/offers/PlayOfferPopup.h"
