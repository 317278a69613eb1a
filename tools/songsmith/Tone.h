#pragma once

#include "Audio.h"

namespace songsmith {

// Brings the balance of lows, middles and highs nearer to that of recordings people know, and the bass to the middle.
void balanceTone(Audio& audio);
// Lets a bass be heard where only its overtones are: on the speaker of a phone.
void addOvertones(Audio& bass);

}  // namespace songsmith
