#include "game/ui/widgets/texts/VersionLabel.h"

#include "engine/ui/Label.h"
#include "game/config/app/GameConst.h"
#include "game/ui/LocalizationData.h"

namespace game {

void VersionLabel::OnFirstFrame() {
    if (!lbVersion) lbVersion = Owner().Get<engine::Label>();
    lbVersion->text = std::string("v") + GameConst::VERSION;
}

}  // namespace game
