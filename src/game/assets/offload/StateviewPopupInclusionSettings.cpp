#include "game/assets/offload/StateviewPopupInclusionSettings.h"

namespace game {

void StateviewPopupInclusionSettings::SetInclusionStatusAll(bool isIncluded) {
    for (auto& [popup, included] : _inclusionSettings) included = isIncluded;
}

}  // namespace game
