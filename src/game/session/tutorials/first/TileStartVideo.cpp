#include "game/session/tutorials/first/TileStartVideo.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/player/GlobalService.h"
#include "game/session/tutorials/first/NewVideoTutorial.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"

namespace game {

void TileStartVideo::OnCreated() {
    for (const auto& button : startBtns) button->clicked += {*this, [this] { OnPointerClick({}); }};
}

void TileStartVideo::OnFirstFrame() {
    TileStart::OnFirstFrame();
    ToggleInteractableState(true);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    songName->SetText(TitleOf(*song));
    authorName->SetText(ArtistOf(*song));
}

void TileStartVideo::PlaySoon(int videoType) const {
    video->Owner().SetActive(false);
    engine::After(1, {*video, [film = video, videoType] {
                          film->Owner().SetActive(true);
                          film->Play(videoType);
                      }});
}

}  // namespace game
