/*
 * Takes a song from the press of a play button to the gameplay scene. The recording and the chart
 * load side by side behind the loading screen, and the song becomes the current one once both are
 * there. A shared count of starts and the count of scene changes tell a waiting start that
 * something newer has taken over, so it ends quietly.
 */
#include "game/safemode/vellotap/menu/SongStart.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/notes/NoteManager.h"
#include "game/safemode/vellotap/play/HapticDebugUI.h"
#include "game/safemode/vellotap/popups/UISupport.h"
#include "game/safemode/vellotap/start/GameLoadingUI.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/widgets/Toast.h"

namespace game::vellotap {

bool NeedsVideo(const SongData& song) { return song.LevelUnlock == -1 && !ThePlayer().HasPlayed(song.Id); }

void PressPlay() {
    MusicPlayer::Instance().PauseMusic(1);
    const HapticTypeConfig haptic = FeedbackTuning::Instance().CurrentHapticTypePlayBtn;
    if (haptic != HapticTypeConfig::None) {
        engine::LogWarning("Haptic type btn play : " + engine::KeyToText(haptic));
        HapticFeedbackController::Instance().Haptic(haptic);
    }
    // Made at the press, so a song pressed again gets a new id even when the load before it
    // failed.
    VellotapCounter::Instance().song_session_id = NewGuid();
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::TAP_A);
}

static engine::PerRun<int> starts;

engine::Task<bool> StartSong(SongRef song) {
    const int start = ++*starts, changes = SceneLoader::Changes();
    // Compares this start's own number with the live count: if number 3 is loading and another
    // song is started, the count is 4 and number 3 gives up.
    const auto isWanted = [=] { return start == *starts && changes == SceneLoader::Changes(); };
    if (const auto popups = UISupport::PopupParent()) {
        for (engine::Entity* popup : popups->Children()) engine::Destroy(*popup);
    }
    GameLoadingUI::Show(StateLoading::Loading);
    const engine::Task<bool> music = MusicPlayer::Instance().LoadMp3FromUrlAsync(song->Mp3Url);
    const engine::Task<bool> notes = NoteManager::Instance().LoadNotesFromUrlAsync(song->MidiUrl);
    for (; isWanted() && (!music.Done() || !notes.Done()); co_await engine::NextFrame())
        GameLoadingUI::UpdateProgress((music.Done() ? 0.5f : 0) + (notes.Done() ? 0.5f : 0));
    // The loading screen is not hidden here, as it now serves whatever took over.
    if (!isWanted()) co_return false;
    if (music.Failed() || notes.Failed() || !music.Result() || !notes.Result()) {
        GameLoadingUI::Hide();
        ShowToast(LocalizationData::Get("vellotap.song_failed"));
        MusicPlayer::Instance().PlayBackgroundMusic();
        co_return false;
    }
    co_await engine::Seconds(0.3);
    if (!isWanted()) co_return false;
    // Set after the last check, so a start that failed or was given up leaves the former song in
    // place.
    SongListManager::songDataCurrent() = song;
    if (PlayerData& player = ThePlayer(); !player.HasPlayed(song->Id)) {
        player.listSongPlayed.push_back(song->Id);
        CoreData::instanceSafe().SaveAllData(true);
    }
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Gameplay, StateLoading::Loading);
    co_return true;
}

}  // namespace game::vellotap
