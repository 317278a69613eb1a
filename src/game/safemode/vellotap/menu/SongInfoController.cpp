#include "game/safemode/vellotap/menu/SongInfoController.h"

#include "engine/ui/UiTweens.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/songs/SongTitle.h"

namespace game::vellotap {

void SongInfoController::OnFirstFrame() {
    const SongRef song = SongListManager::songDataCurrent();
    if (!ThePlayer().IsDoneTutorial || !song) return Owner().SetActive(false);
    _moveTextBoxSongName->SetText(TitleNamed(song->Title));
    _moveTextBoxArtistName->SetText(ArtistNamed(song->Artist));
    Start(Leave());
}

engine::Routine SongInfoController::Leave() {
    co_await engine::Seconds(2.3);
    engine::FadeTo(Owner().GetOrAdd<engine::CanvasGroup>(), 0, 0.3).SetEase(engine::Ease::InBack);
    co_await engine::Seconds(0.3);
    Owner().SetActive(false);
}

}  // namespace game::vellotap
