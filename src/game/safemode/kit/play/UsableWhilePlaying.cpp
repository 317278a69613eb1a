#include "game/safemode/kit/play/UsableWhilePlaying.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"

namespace game::safemode {

void UsableWhilePlaying::OnFrame() {
    const SafeModeGameplayCore* play = SafeModeGameplayCore::Instance();
    if (auto* button = Owner().Get<engine::Button>()) button->SetInteractable(play && play->IsPlaying);
}

}  // namespace game::safemode
