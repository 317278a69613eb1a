#pragma once

#include "Recipe.h"
#include "songsmith/Audio.h"

namespace soundsmith {

using songsmith::Audio;
using songsmith::kRate;

bool isVoice(const std::string& name);
void play(const Stroke& stroke, Audio& into);  // which grows as needed

}  // namespace soundsmith
