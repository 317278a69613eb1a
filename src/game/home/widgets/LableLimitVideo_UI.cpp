#include "game/songlists/commerce/LableLimitVideo.h"

namespace game {

// The same caption as in the song list, in menus.
class LableLimitVideo_UI : public LableLimitVideo {
public:
    DESCRIBED(LableLimitVideo_UI)
};

}  // namespace game
