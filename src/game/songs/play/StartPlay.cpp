#include "game/songs/play/StartPlay.h"

#include "game/app/SceneManager.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GlobalService.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/transitions/SV_TransitionManager.h"

namespace game {

void StartPlay(const SongPtr& song, PlayStart how) {
    if (how.theme.empty()) how.theme = song->ActionPhase;
    GlobalService::Instance().SetSongToPlay(song, how.theme, how.mode, how.from, how.playType);
    switch (how.transition) {
        case PlayTransition::Smooth: return SceneManager::SetSmoothChangeToMainGame();
        case PlayTransition::Cover:
            return SongUtilities::PlaySong(song, engine::TheWorld().FindAny<SV_TransitionManager>());
        case PlayTransition::None: return SceneManager::OpenScene(Scenes::GamePlay);
    }
}

}  // namespace game
