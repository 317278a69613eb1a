#include "game/safemode/selector/SafeModeGameCard.h"

#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeSceneManager.h"

namespace game::safemode {

void SafeModeGameCard::OnCreated() { _button->clicked += {this, &SafeModeGameCard::OnClick}; }

void SafeModeGameCard::OnClick() const {
    LoadScene();
    OnSafeModeGameCardClick();
}

void SafeModeGameCard::LoadScene() const {
    if (isLoadSceneRemote) SafeModeSceneManager::LoadScene(_data.Scene);
}

}  // namespace game::safemode
