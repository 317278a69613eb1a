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
    state_ = State::Downloading;
    const auto isWanted = [card = engine::Ref(*this)] {
        if (!card || card->state_ != State::Downloading) return false;
        card->state_ = State::Opening;
        return true;
    };
    const bool isThere = co_await SafeModeSceneManager::LoadSceneAsyncRemote(Data.Scene, isWanted);
    // No message for players who gave up, and only one for those who then tapped again.
    if (std::exchange(state_, State::Ready) != State::Ready && !isThere) failed();
}

bool SafeModeGameSelectItem::GiveUp() {
    if (state_ != State::Downloading) return false;
    state_ = State::Ready;
    return true;
}

}  // namespace game::safemode
