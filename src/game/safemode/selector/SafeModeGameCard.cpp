#include "game/safemode/selector/SafeModeGameCard.h"

#include "engine/ui/widgets/Button.h"
#include "game/home/HomeHelpers.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/ScreenCover.h"
#include "game/ui/widgets/Toast.h"

namespace game::safemode {

void SafeModeGameCard::OnCreated() { _button->clicked += {this, &SafeModeGameCard::OnClick}; }

void SafeModeGameCard::OnClick() {
    LoadScene();
    OnSafeModeGameCardClick();
}

void SafeModeGameCard::LoadScene() {
    if (isLoadSceneRemote) Open();
}

// False when another tab, a popup or a song has opened meanwhile.
bool SafeModeGameCard::IsPlayerHere() const {
    using enum Cover;
    return Active() && !IsSongStarting() && !IsCoveredBy({ScenePopup, SceneChange, ComingPopup, ShownPopup, Screen});
}

engine::Task<> SafeModeGameCard::Open() {
    ShowIfSet(_waitingSign, true);
    const auto isWanted = [card = engine::Ref(*this)] { return card && card->IsPlayerHere(); };
    const bool isThere = co_await SafeModeSceneManager::LoadSceneAsyncRemote(_data.Scene, isWanted);
    ShowIfSet(_waitingSign, false);
    if (!isThere && IsPlayerHere()) ShowToast(LocalizationData::Get("arcade.failed"));
}

}  // namespace game::safemode
