#include "game/rewards/popups/ApprovalProcessPopup.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ApprovalProcessPopup::OnSet(const engine::Any& data) {
    const auto* given = data.Find<ApprovalProcessData>();
    asked_ = given ? *given : ApprovalProcessData();
    _txtZrmId->SetText(asked_.songId.empty() ? LocalizationData::Get("approval.unknown") : asked_.songId);
    music->SetText("");
    chart->SetText("");
}

void ApprovalProcessPopup::OnPlayClicked() {
    const auto play = std::exchange(asked_.onBtnPlayClicked, nullptr);
    if (play) play(engine::Trim(music->Text()), engine::Trim(chart->Text()));
    OnClose();
}

}  // namespace game
