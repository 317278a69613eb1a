#include "game/songlists/older/ForceTutorialUI.h"

#include "engine/ui/Label.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void ForceTutorialUI::SetPosPointTutorial(Vec3 position, int step) {
    Owner().SetActive(step > 0);
    pontForceClick->SetPosition(position);
    lblMessage->text = LocalizationData::Get(step == 1 ? "315" : "316");
}

}  // namespace game
