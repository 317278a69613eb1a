// Themes that have their own way from one mood's background to the next.
#include "game/themes/variants/ThemeJapan.h"

namespace game {

class ThemeChina : public CrossfadeTheme {
    DESCRIBED(ThemeChina)
};

class ThemeCrossfadeA : public CrossfadeTheme {
    DESCRIBED(ThemeCrossfadeA)
};

class ThemeCrossfadeB : public CrossfadeTheme {
    DESCRIBED(ThemeCrossfadeB)
};

class XmasTheme : public CrossfadeTheme {
    DESCRIBED(XmasTheme)
};

}  // namespace game
