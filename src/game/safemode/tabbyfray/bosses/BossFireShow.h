#pragma once
#include "game/safemode/tabbyfray/enemies/IconRow.h"

namespace game::tabbyfray {

// The fires over Emberpaw's head.
class BossFireShow final : public IconRow {
public:
    void OnGetRain();
    void OnDie() { engine::Destroy(Owner()); }
    DESCRIBED(BossFireShow)

private:
    void OnFirstFrame() override;
};

}  // namespace game::tabbyfray
