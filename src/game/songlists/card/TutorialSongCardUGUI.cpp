/*
 * Cuts the song card down for the onboarding. The overrides leave out parts of the usual refresh,
 * raise events around the preview and play buttons, and hand the song straight to the play.
 * Starting a song also rewrites the saved record of the first song played.
 */
#include "game/songlists/card/TutorialSongCardUGUI.h"

#include "engine/draw/Sprite.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/SyncLocalData.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/SongCover.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"

namespace game {

using namespace engine;

void TutorialSongCardUGUI::CheckCommonSongStatus() {
    CheckPreviewStatus();
    CheckUIStatus();
}

void TutorialSongCardUGUI::RefreshItemView() {
    const SongPtr& song = ConfigSongModel();
    if (!song) return;
    // Tags appear only when the difficulty feature asks for them in the tutorial.
    if (Singleton::FeatureConfig().SongDifficulty.Config().IsShowAtTutorial) ProcessTag();
    if (highlightObj) highlightObj->SetActive(song->highlight);
    ShowHighlight(song->highlight);
}

void TutorialSongCardUGUI::LoadCoverIMG() {
    // A built-in sprite wins; without one the usual cover loading takes over.
    const Ref<Sprite> builtIn = cover && ConfigSongModel() ? SongCover::BuiltIn(*ConfigSongModel()) : nullptr;
    if (builtIn) cover->ShowSprite(builtIn);
    else SongCardUGUI::LoadCoverIMG();
}

void TutorialSongCardUGUI::OnBtnPreviewPlay() {
    // The card changes first, so listeners to the event find the preview already handled.
    SongCardUGUI::OnBtnPreviewPlay();
    OnPlayPreview();
}

void TutorialSongCardUGUI::OnBtnPreviewPause() {
    SongCardUGUI::OnBtnPreviewPause();
    OnPausePreview();
}

void TutorialSongCardUGUI::OnSongPlay() {
    // This copy keeps the song alive for the callback that logs the click later, even if the card
    // has been given another song.
    const SongPtr song = ConfigSongModel();
    OnPlayClick();
    StartPlay(song, {.from = from, .after = [song] { PlayRoad::LogClick(*song); }});

    PlayerDataService& player = PlayerDataService::Instance();
    std::vector<std::string>& first = player.GetPlayerData().SyncLocalData().songFirstPlayed;
    // The list ends up with one id at most, and stays empty if the catalogue does not know the
    // song.
    first.clear();
    if (const SongPtr known = CatalogueSong(song->id)) first.push_back(known->zrmID);
    player.ForceSave(true);
}

}  // namespace game
