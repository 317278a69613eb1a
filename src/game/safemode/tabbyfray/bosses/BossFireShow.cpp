#include "game/safemode/tabbyfray/bosses/BossFireShow.h"

#include "game/safemode/tabbyfray/bosses/BossFireManager.h"

namespace game::tabbyfray {

void BossFireShow::OnFirstFrame() {
    const auto* bossFireManager = Owner().Get<BossFireManager>();
    if (!bossFireManager) return;
    Build(bossFireManager->firstFireMax, bossFireManager->fireNum, "front", 0.45f);
    ShowRow(true);
}
void BossFireShow::OnGetRain() {
    if (const auto* bossFireManager = Owner().Get<BossFireManager>()) Lose(bossFireManager->fireNum);
}

}  // namespace game::tabbyfray
