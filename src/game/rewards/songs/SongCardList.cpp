#include "game/rewards/songs/SongCardList.h"

#include "game/kit/composition/GameService.h"
#include "game/player/GlobalService.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/ui/popups/Dialog.h"

namespace game {

void SongCardList::Show(const SongList& songs, const std::string& from, std::string playType) {
    const auto setPlayType = [playType](SongCardUGUI&, const SongPtr&) {
        GlobalService::Instance().CurrentSongPlayType = playType;
    };
    int place = 0;
    for (SongCardUGUI* shown : FillWithCells<SongCardUGUI>(Owner(), *card, songs.size())) {
        if (Container* container = GameContainer()) container->Inject(*shown);
        const SongPtr& song = songs[static_cast<std::size_t>(place)];
        shown->from = from;
        shown->tempPos = shown->TxtIndex = ++place;
        shown->SetConfigSongModel(song);
        shown->OnSongPlayClicked.Clear();
        if (!playType.empty()) shown->OnSongPlayClicked += setPlayType;
    }
}

}  // namespace game
