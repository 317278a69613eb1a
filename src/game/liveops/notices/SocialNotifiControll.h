#pragma once
#include "game/liveops/notices/NotifiControll.h"

namespace game {

// The dot of the social tab: has its group counted when it starts.
class SocialNotifiControll : public NotifiControll {
    DESCRIBED(SocialNotifiControll)
    void OnFirstFrame() override;
};

}  // namespace game
