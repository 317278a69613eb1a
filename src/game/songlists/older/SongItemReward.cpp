#include "game/songlists/older/SongItemReward.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GamePlayMode.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/songlists/older/parts/PreviewButton.h"
#include "game/songlists/older/parts/TouchZone.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/SongTypes.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/special/ConfigSpecialSong.h"
#include "game/ui/states/VisualState.h"

namespace game {

bool SongItemReward::IsLocked(const ConfigSongDataItem& song) {
    PlayerDataService& player = PlayerDataService::Instance();
    const bool isOfPack = IsOfPack(song.Types_S());
    if (const std::shared_ptr<ConfigSongPack> packs = ConfigManager::Instance().configSongPack; packs && isOfPack) {
        const auto pack = packs->GetPackContanSongId(song.IdToString());
        if (pack && SongPackRules::IsUnlocked(*pack)) return false;
    }
    if (isOfPack || song.Types_S() == SongTypes::LEVEL_REWARD) return !player.IsSongPurchased(song.IdToString());
    const PlayerDataModel& profile = player.GetPlayerData();
    return profile.Level() < song.levelUnlock;
}

void SongItemReward::OnEnabled() {
    starter_.Arm();
    for (const MessageBusType type : {MessageBusType::LogedIntoServer, MessageBusType::LanguageChanged})
        messages_.Add(type, {*this, [this](const Message&) { Refresh(); }});
}

void SongItemReward::SetModel(ConfigSpecialSongItem& special) {
    songModel_ = special.GetSongItem();
    Refresh();
}

void SongItemReward::Refresh() {
    if (!songModel_) return;
    authorText->text = ArtistOf(*songModel_);
    nameText->text = TitleOf(*songModel_);
    indexText->text = std::to_string(songModel_->indexInList);
    cover->Show(songModel_->coverUrl, songModel_);
    preview->Show(songModel_);

    PlayerDataService& player = PlayerDataService::Instance();
    const bool isLock = IsLocked(*songModel_);
    const auto record = player.GetSongData(songModel_.get());
    favoriteToggle->SetSilently(player.GetPlayerData().IsFavorite(songModel_->GetCorrectSongId()));
    notification->SetActive(!isLock && !record);
    stars->Owner().SetActive(!isLock && record);
    if (record) stars->SetupStarIcons(record->star, record->crown);
    generalVS->SetState(isLock ? 1 : 0);
    const int rank = LevelRankingService::Instance().GetRankMeBySong(songModel_->GetCorrectSongId());
    rankingText->text = rank < 0 ? "-" : std::to_string(rank + 1);
    ShowTouchZone(touchZoneVS.Get());
}

void SongItemReward::PlaySong() {
    if (songModel_) AfterStoragePermission({*this, [this, song = songModel_] { StartSong(song); }});
}

void SongItemReward::StartSong(const SongPtr& song) {
    if (song != songModel_) return;
    const bool isOnResult = SceneManager::CurrentScene() == Scenes::ResultUI;
    GlobalService::Instance().CurrentSongPlayType = isOnResult ? "recommended_result" : "home";
    AnalyticsHelper::LogSongClick(*song, "normal");
    if (SongListViewFillter::IsShown())
        AnalyticsHelper::LogPairs("Song_click_tabspecialsongs", {{"no", song->indexSong}, {"id", song->id}});
    if (!starter_.Start(song, GAME_PLAY_MODE::NORMAL, "special")) return;
    AnalyticsHelper::LogSongReplayMM(false, song->indexInList - 1, *song);
    AnalyticsHelper::LogSongStartUnique(false, *song);
    AnalyticsHelper::LogSongReplay3StarsMM(*song);
}

void SongItemReward::RankingClicked() {
    if (songModel_ && !IsLocked(*songModel_)) MessageBus::Announce({MessageBusType::LevelRankingClick, songModel_});
}

}  // namespace game
