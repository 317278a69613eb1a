#include "game/ui/widgets/texts/NetworkAwareText.h"

#include "engine/ui/Label.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/ui/LocalizationData.h"

namespace game {

void NetworkAwareText::OnEnabled() {
    Owner().Get<engine::Label>()->text = LocalizationData::Get(DeviceUtils::HasInternet() ? key : offlineKey);
}

}  // namespace game
