#include "game/discovery/rows/SOTDCard.h"

#include "game/discovery/rows/SongCardButtonService.h"
#include "game/songlists/card/DefaultButtonPlaySongCard.h"

namespace game {

using namespace engine;

void SOTDCard::ShowButtons(bool) {
    SongCardButtonService::SetUpButtons(*this, _localPlayButton.Get(), _localCoinButton.Get());
}

void SOTDCard::PlayUnlockAnimation(Delegate<void()> onComplete) {
    if (_localPlayButton) _localPlayButton->PlayUnlockVFX(std::move(onComplete));
}

}  // namespace game
