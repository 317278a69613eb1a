#include "game/songlists/commerce/LableLimitVideo.h"

namespace game {

// The song list's caption LableLimitVideo, in menus.
class LableLimitVideo_UI : public LableLimitVideo {
public:
    DESCRIBED(LableLimitVideo_UI)
};

}  // namespace game
