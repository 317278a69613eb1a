#include "game/safemode/selector/SafeModeGameSelectItem.h"

#include "engine/ui/widgets/Button.h"
#include "game/app/MainGame.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "platform/addressables/Addressables.h"

namespace game::safemode {

void SafeModeGameSelectItem::OnCreated() { Button->clicked += {this, &SafeModeGameSelectItem::OnClick}; }

void SafeModeGameSelectItem::OnClick() {
    LoadScene();
    OnSafeModeGameCardClick();
}

bool SafeModeGameSelectItem::CanOpen() const {
    return Data.BypassType == SafeModeSpamBypassType::Lanes ||
           !platform::TheAddressables().Locate(engine::KeyToText(Data.Scene)).empty();
}

engine::Task<> SafeModeGameSelectItem::LoadScene() {
    if (Data.BypassType == SafeModeSpamBypassType::Lanes) {
        MainGame::ReturnHome(Owner().Root());
        co_return;
    }
    if (!co_await SafeModeSceneManager::LoadSceneAsyncRemote(Data.Scene)) failed();
}

}  // namespace game::safemode
