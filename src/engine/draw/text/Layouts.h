#pragma once
#include "engine/base/Prelude.h"

typedef struct _PangoFontDescription PangoFontDescription;
typedef struct _PangoLayout PangoLayout;

namespace engine {

constexpr float kSetSize = 64;  // of all letters in a layout, in its pixels

// A new layout of Pango's, which sets texts one after another, with the fonts it finds. For one thread at a time. To
// list the machine's fonts and to open those of the game takes 20 to 50 ms, so a worker makes the first one at the
// start.
std::shared_ptr<PangoLayout> TakeLayout();

PangoFontDescription* FontOf(const std::string& families, int weight);  // to be freed

}  // namespace engine
