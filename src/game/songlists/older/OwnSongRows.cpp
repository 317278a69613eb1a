#include "game/songlists/older/OwnSongRows.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/ads/AdHelper.h"
#include "game/ads/TypeReward.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/charts/imported/FileBrowser.h"
#include "game/config/ConfigManager.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GamePlayMode.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/older/RowParts.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTypes.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/special/ConfigSpecialSong.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/PopupID.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {
void OpenFileBrowser() { SV_Root::Instance().LoadPopupClean("FileBrowsePopup", {}, true, 0); }
}  // namespace

void LocalSongPackHeader::OnEnabled() {
    messages_.Add(MessageBusType::LocalSongDataChanged, {*this, [this](const Message&) { RefreshUI(); }});
    messages_.Add(MessageBusType::VideoAdsRewarded, {*this, [](const Message& reward) {
                                                         if (reward.data.Or(TypeReward{}) == TypeReward::ImportSong)
                                                             OpenFileBrowser();
                                                     }});
}

void LocalSongPackHeader::RefreshUI() {
    const LocalSongPack::LocalSongPackData& pack = LocalSong::LocalSongPackData();
    songNumberText->text = Format("x {0}", pack.songDataItems.size());
    expandVS->SetState(pack.isExpanded ? 1 : 0);
    Preferences& preferences = ThePreferences();
    buttonVS->SetState(preferences.Int("free_trial_import_song", -1) == -1 ? 0 : 1);
}

void LocalSongPackHeader::OnExpandClick() {
    LocalSongPack::LocalSongPackData& pack = LocalSong::LocalSongPackData();
    if (pack.songDataItems.empty()) return;
    pack.isExpanded = !pack.isExpanded;
    RefreshUI();
    if (OnExpandChanged) OnExpandChanged();
}

void LocalSongPackHeader::OnImportBtnClicked() {
    if (!CheckPermission()) return;
    AnalyticsHelper::LogNormalAnalytic("UploadLocalContent_upload_click");
    OpenFileBrowser();
}

void LocalSongPackHeader::OnWatchAdsClicked() {
    if (CheckPermission()) AdHelper::ShowRewardedVideoAds(TypeReward::ImportSong, "HomeScene", "uploadlocal");
}

bool LocalSongPackHeader::CheckPermission() {
    if (FileBrowser::CheckPermission() == FileBrowser::Permission::Granted) return true;
    MessagePopup::MessagePopupData notice;
    notice.type = MessagePopup::MessagePopupType::Confirm;
    notice.title = LocalizationData::Get("267");
    notice.content = LocalizationData::Get("268") + "\n\n" + LocalizationData::Get("269");
    notice.clearCloseCallback = true;
    notice.OnConfirm = [] {
        FileBrowser::RequestPermission();
        AnalyticsHelper::LogNormalAnalytic("UploadLocalContent_permission_confirm");
    };
    notice.OnClose = [] { AnalyticsHelper::LogNormalAnalytic("UploadLocalContent_permission_close"); };
    SV_Root::Instance().LoadPopup(PopupID::MessagePopup, notice);
    return false;
}

SongPtr LocalSongPackItem::SongOf(LocalSongPack::LocalSongItem& item) {
    if (item.configSongDataItem) return item.configSongDataItem;
    const auto song = item.configSongDataItem = std::make_shared<ConfigSongDataItem>();
    song->id = item.id;
    song->urlAudioFile = song->urlPreview = item.urlAudioFile;
    song->songName = item.songName;
    song->beginDistanceBySecond = 1900;
    song->types_Str = "AUTO_GENERATED";
    song->Category = 1;
    song->ActionPhase = "DEFAULT";
    song->indexInList = item.index;
    return song;
}

void LocalSongPackItem::OnEnabled() {
    starter_.Arm();
    messages_.Add(MessageBusType::FavoriteChanged,
                  {*this, [this](const Message&) {
                       if (songModel_) favoriteToggle->SetSilently(LocalSong::IsFavorite(songModel_->id));
                   }});
}

void LocalSongPackItem::Setup(LocalSong::Item item) {
    songModel_ = std::move(item);
    Owner().name = nameText->text = songModel_->songName;
    indexText->text = std::to_string(songModel_->index);
    favoriteToggle->SetSilently(LocalSong::IsFavorite(songModel_->id));
    preview->Show(SongOf(*songModel_));
    const PlayerSongModel* record = LocalSong::GetSongData(songModel_->id);
    stars->Owner().SetActive(record != nullptr);
    if (record) stars->SetupStarIcons(record->star, record->crown);
}

void LocalSongPackItem::OnFavoriteChanged(bool isOn) {
    if (!songModel_) return;
    LocalSong::SetFavorite(songModel_->id, isOn);
    if (!isOn) MessageBus::Announce({MessageBusType::ResetSongsList, {}});
}

void LocalSongPackItem::OnPlayClicked() {
    if (songModel_) starter_.Start(SongOf(*songModel_));
}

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
    const std::string& singer = songModel_->singerName;
    const std::string author = Replace(singer, "Original by", "");
    authorText->text = author == singer ? singer : Replace(LocalizationData::Get("639"), "[author]", Trim(author));
    nameText->text = songModel_->songName;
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
