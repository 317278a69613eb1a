#include "game/songs/play/StartPlay.h"

#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/screens/Scenes.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/transitions/SV_TransitionManager.h"

namespace game {
namespace {

// The first result gives its songs away: whichever way the player takes into one, it is theirs.
void GiveIfFree(const ConfigSongDataItem& song, GAME_PLAY_MODE mode) {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    const bool isFree = flow && flow->freeRecmd && mode == GAME_PLAY_MODE::NORMAL;
    if (isFree && PlayerDataService::Instance().IsTutorialDone()) PlayRoad::GiveFreeSong(song);
}

// The player's records name a song by its id alone. One that only the content service lists is kept beside them, so
// that it is found again after a restart and without a network.
void KeepIfOnlyFound(const SongPtr& song) {
    if (song->zrmID.empty()) return;  // the player's own file
    ZrmHelper::Instance().CheckSongSearchForCache({song});
    ZrmHelper::Instance().SaveCacheSearch();  // no save waits for the end of a song
}

}  // namespace

void StartPlay(const SongPtr& song, PlayStart how) {
    GlobalService& session = GlobalService::Instance();
    if (OlderPlayController::IsFor(*song)) {  // "Once more" after a song of the older play
        if (how.before) how.before();
        return OlderPlayController::Play(song);
    }
    const PlayTransition transition = how.transition;
    const auto set = [&session, song, how = std::move(how)] {
        if (how.before) how.before();
        GiveIfFree(*song, how.mode);
        KeepIfOnlyFound(song);
        const std::string& theme = how.theme.empty() ? song->ActionPhase : how.theme;
        session.SetSongToPlay(song, theme, how.mode, how.from, how.playType);
        if (how.after) how.after();
    };
    if (transition == PlayTransition::Cover)
        return SongUtilities::PlaySong(song, engine::TheWorld().FindAny<SV_TransitionManager>(), set);
    set();
    if (transition == PlayTransition::Smooth) SceneManager::SetSmoothChangeToMainGame();
    else SceneManager::OpenScene(Scenes::GamePlay, {}, false, transition == PlayTransition::AtOnce);
}

bool IsSongStarting() { return SceneManager::IsLeaving() || IsCoverClosed(); }
bool IsCoverClosed() {
    const auto* transitions = engine::TheWorld().FindAny<SV_TransitionManager>();
    return transitions && transitions->IsActive(TransitionID::SongLoading);
}

}  // namespace game
