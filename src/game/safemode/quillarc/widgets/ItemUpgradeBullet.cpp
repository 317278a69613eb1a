#include "game/safemode/quillarc/widgets/ItemUpgradeBullet.h"

#include "engine/base/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/quillarc/feedback/TextDiamond.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/ui/LocalizationData.h"

namespace game::quillarc {

void ItemUpgradeBullet::OnCreated() {
    if (btnBuy) btnText = btnBuy->Owner().GetBelow<engine::Label>(engine::Inactive::Include);
}
void ItemUpgradeBullet::OnFirstFrame() {
    if (btnBuy) btnBuy->clicked += {this, &ItemUpgradeBullet::OnBuyClick};
    currentLevel = GlobalService::UserData_GetUpgradeLevel(itemId);
    RefreshUI();
}

// Buying another upgrade may leave too little for this one.
void ItemUpgradeBullet::OnFrame() {
    if (!btnBuy) return;
    btnBuy->SetInteractable(currentLevel < MaxLevel() && GlobalService::Diamond() >= cost);
    if (btnText) btnText->color = engine::TheStyle().GetColor(btnBuy->Interactable() ? "onLight" : "text");
}

void ItemUpgradeBullet::RefreshUI() {
    for (int i = 0; i < MaxLevel(); ++i) {
        stacks[static_cast<std::size_t>(i)]->color = {1, 1, 1, i < currentLevel ? 1 : 0.2f};
    }
    const bool isComplete = currentLevel >= MaxLevel();
    if (btnText) btnText->text = isComplete ? "MAX" : std::to_string(cost);
    if (info) {
        const std::string chance = std::to_string(currentLevel) + (isComplete ? "" : "(+1)");
        info->text = LocalizationData::Fill("quillarc.upgrade.chance", {{"{0}", chance}, {"{1}", itemId}});
    }
}

void ItemUpgradeBullet::OnBuyClick() {
    if (GlobalService::Diamond() < cost) return engine::Log("Not enough diamonds");
    if (currentLevel >= MaxLevel()) return engine::Log("Already at the maximum level");
    GlobalService::SetDiamond(GlobalService::Diamond() - cost);
    GlobalService::UserData_SetUpgradeLevel(itemId, ++currentLevel);
    GlobalService::SaveUserData();
    RefreshUI();
    if (diamonds) diamonds->UpdateDiamond();
}

}  // namespace game::quillarc
