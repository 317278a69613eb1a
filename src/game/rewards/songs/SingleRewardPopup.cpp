#include "game/rewards/songs/RewardQueuePopup.h"

namespace game {

// The plain reward popup: a title, a line and a picture.
class SingleRewardPopup : public RewardQueuePopup {
public:
    DESCRIBED(SingleRewardPopup)
};

}  // namespace game
