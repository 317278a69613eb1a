#include "game/safemode/selector/SafeModeGameSelectItem.h"

#include "engine/ui/widgets/Button.h"
#include "game/app/MainGame.h"
#include "game/safemode/kit/SafeModeSceneManager.h"

namespace game::safemode {

void SafeModeGameSelectItem::OnCreated() { Button->clicked += {this, &SafeModeGameSelectItem::OnClick}; }

void SafeModeGameSelectItem::OnClick() {
    LoadScene();
    OnSafeModeGameCardClick();
}

engine::Task<> SafeModeGameSelectItem::LoadScene() {
    if (Data.BypassType == SafeModeSpamBypassType::Lanes) {
        MainGame::ReturnHome(Owner().Root());
        co_return;
    }
    if (!co_await SafeModeSceneManager::LoadSceneAsyncRemote(Data.Scene)) failed();
}

}  // namespace game::safemode
