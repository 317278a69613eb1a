#include "game/devtools/panel/switches/GMApprovalProcess.h"

#include "engine/scene/Entity.h"
#include "game/config/DeveloperSwitches.h"
#include "game/devtools/panel/switches/GMSwitchKey.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

void GMApprovalProcess::Refresh() const {
    const bool isOn = developer::Has(developer::kApprovalProcess);
    if (label) label->Show(isOn ? "Approval Process ON" : "Approval Process OFF", isOn);
}
void GMApprovalProcess::OnApprovalProcessBtnClicked() {
    developer::Switch(developer::kApprovalProcess, !developer::Has(developer::kApprovalProcess));
    Refresh();
    ZrmHelper::Instance().ClearZrmState();
}
void GMApprovalProcess::OnCloseBtnClicked() { Owner().SetActive(false); }

}  // namespace game
