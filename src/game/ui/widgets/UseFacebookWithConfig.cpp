/*
 * Deactivates its object on being enabled if the configuration's Facebook flag is off; nothing
 * here activates it again.
 */
#include "game/ui/widgets/UseFacebookWithConfig.h"

#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {

void UseFacebookWithConfig::OnEnabled() {
    if (!ConfigManager::Instance().GameConfigsFrb().UseFacebookLogin()) Owner().SetActive(false);
}

}  // namespace game
