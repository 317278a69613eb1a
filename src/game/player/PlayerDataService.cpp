#include "game/player/PlayerDataService.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Async.h"
#include "game/kit/utilities/TimeHelper.h"
#include "game/player/level/IPlayerLevelService.h"
#include "game/player/log/LogActionService.h"
#include "game/player/records/AccountSaves.h"
#include "game/player/records/CloudResults.h"

namespace game {
namespace {

constexpr float kSaveDelay = 2;  // seconds in which changes gather

engine::Preferences& Preferences() { return engine::ThePreferences(); }

// A count of ticks, or 0.
engine::DateTime TimeIn(const std::string& text) {
    return {std::max<std::int64_t>(0, engine::ParseNumber<std::int64_t>(text).value_or(0))};
}

// The profile's text. Nearly all of it are the songs, so a frame only copies those, and the rest is done by whoever
// calls this, on any thread.
class ProfileText {
public:
    explicit ProfileText(PlayerDataModel& data) : ratings_(data.RatingPopupCount()) {
        const Apart apart(data);
        rest_ = FileUtilities::JsonSerialize(data);
        songs_.reserve(apart.songs.size());
        for (const auto& [id, record] : apart.songs) {
            songs_.emplace_back(id, record ? std::optional(*record) : std::nullopt);
        }
    }
    std::string operator()() const {
        Songs songs;
        for (const auto& [id, record] : songs_) {
            songs.Add(id, record ? std::make_shared<PlayerSongModel>(*record) : nullptr);
        }
        std::string text = rest_;
        const auto replace = [&text](std::string_view old, const std::string& now) {
            text.replace(text.find(old), old.size(), now);  // no value holds such quotes
        };
        replace("\"last_song_played_id\":null,", "");  // the old form is read, but never written
        replace("\"new_song_data\":{}", "\"new_song_data\":" + FileUtilities::JsonSerialize(songs));
        replace("\"ratingPopupCount\":0",
                "\"ratingPopupCount\":" + std::to_string(ratings_));  // summed up over the songs
        return text;
    }

private:
    using Songs = PlayerDataModel::SongMap<PlayerDataModel::SongRecord>;
    struct Apart {  // out of the profile while it lives
        explicit Apart(PlayerDataModel& d) : data(d) { Swap(); }
        ~Apart() { Swap(); }
        Apart(const Apart&) = delete;
        Apart& operator=(const Apart&) = delete;
        void Swap() {
            data.new_song_data.swap(songs);
            data.last_song_played_id.swap(lastSong);
        }
        PlayerDataModel& data;
        Songs songs;
        std::optional<std::string> lastSong;
    };
    int ratings_;
    std::string rest_;
    std::vector<std::pair<std::string, std::optional<PlayerSongModel>>> songs_;
};

}  // namespace

PlayerDataModel& PlayerDataService::GetPlayerData() {
    Init();
    return *playerData_;
}

void PlayerDataService::Init() {
    if (std::exchange(isInit_, true)) return;
    LogV2::Log("Init Player Data service");
    LoadPlayerData();
    playerData_->SetupDeviceInfo();
    InitTappedSongs();
    CaculateInstallDay();
    CalculateInstallDay0h(1);
}

void PlayerDataService::LoadPlayerData() {
    if (auto data = GenericSaveLoad::LoadSavedObject<PlayerDataModel>(GameConst::USER_DATA_PROFILE)) {
        return Keep(std::move(data));
    }
    InitNewData();
    Save();
}

void PlayerDataService::InitNewData() {
    isNewUser_ = true;
    Keep(std::make_shared<PlayerDataModel>(*this));
    playerData_->is_need_save = true;
}

void PlayerDataService::Keep(std::shared_ptr<PlayerDataModel> data) {
    playerData_ = std::move(data);
    playerData_->service = this;
}

void PlayerDataService::Save() {
    if (!IsCheckNeedSave() || std::exchange(saveWaits_, true)) return;
    Async::Call(
        [] {
            PlayerDataService* me = GetInstance(false);
            if (!me) return;
            me->saveWaits_ = false;
            me->ForceSave(true);
            LogActionService::Instance().Save();  // what it has counted belongs to the same changes
        },
        kSaveDelay, "PlayerDataService.Save", true);
}
void PlayerDataService::ForceSave(bool isForce) {
    if (!playerData_ || !(isForce || playerData_->is_need_save)) return;
    Write(true);
    if (isForce || playerData_->is_need_sync) AccountSaves::OnChanged();
}
void PlayerDataService::ForceSaveButNotNeedSync() {
    if (!playerData_) return;
    playerData_->is_need_sync = false;
    Write(false);
}

void PlayerDataService::Write(bool encoded) {
    const bool changed = std::exchange(playerData_->is_need_save, false);
    const auto encode = encoded ? FileUtilities::Encoder() : [](std::string_view text) { return std::string(text); };
    const auto make = [encode, text = ProfileText(*playerData_)] { return encode(text()); };
    if (!FileUtilities::SaveFile(make, GameConst::USER_DATA_PROFILE)) playerData_->is_need_save = changed;
}

std::optional<int> PlayerDataService::GetPlayerLevelAPI() const {
    const auto* service = FindGameService<IPlayerLevelService>();
    return service ? std::optional(service->GetPlayerLevel()) : std::nullopt;
}

void PlayerDataService::SetDataFromServer(std::shared_ptr<PlayerDataModel> data) {
    PlayerDataModel& mine = GetPlayerData();
    SyncLocalData &theirs = data->SyncLocalData(), &local = mine.SyncLocalData();
    if (theirs.songFirstPlayed.size() <= 1) theirs.songFirstPlayed = local.songFirstPlayed;
    if (data->appsflyer_id.value_or("").empty()) {
        data->appsflyer_id = mine.appsflyer_id;
        data->tournament_id = mine.tournament_id;
        data->crownsTournament = mine.crownsTournament;
        data->crownsOldTournament = mine.crownsOldTournament;
        data->claimedPersonalReward = mine.claimedPersonalReward;
        data->oldClaimedPersonalReward = mine.oldClaimedPersonalReward;
        data->first_score = mine.first_score;
    }
    if (!data->currentQuests) {
        data->currentQuests = mine.currentQuests;
        data->questCycle = mine.questCycle;
    }
    data->userFirstPlayDate = mine.userFirstPlayDate;
    data->firstDateSOTD = mine.firstDateSOTD;
    data->sotdList = mine.sotdList;
    if (data->avatarId.empty()) data->avatarId = mine.avatarId;
    if (data->username.empty()) data->username = mine.username;
    if (data->kidModeAvatarId == 0) data->kidModeAvatarId = mine.kidModeAvatarId;
    if (data->kidProfileName.empty()) data->kidProfileName = mine.kidProfileName;
    if (!theirs.shopData) theirs.shopData = local.shopData;
    data->countGenre = mine.countGenre;
    data->countArtist = mine.countArtist;
    data->countAlbums = mine.countAlbums;
    data->DeviceSyncName();  // this device's, when it has none
    if (const auto saves = std::exchange(data->account_saves, nullptr)) saves->HandBack();
    Keep(std::move(data));
    MessageBus::Announce({MessageBusType::UserDataChanged, {}});
    MessageBus::Announce({MessageBusType::LifeChanged, {}});
}

void PlayerDataService::ResetPlayerData(const CloudLoginResult& result) {
    if (!result.data) return;
    const PlayerDataModel& signedIn = *result.data;
    PlayerDataModel& mine = GetPlayerData();
    mine.device_id = signedIn.device_id;
    mine.index_update = signedIn.index_update;
    mine.level = std::max(signedIn.level, 1);
    mine.exp_next_level = std::max(signedIn.exp_next_level, 0);
    mine.ruby = std::max(signedIn.ruby, 0);
    mine.coin = std::max(signedIn.coin, 0);
    mine.song_buy = signedIn.song_buy;
    mine.songpack_buy = signedIn.songpack_buy;
    mine.gacha_key = signedIn.gacha_key;
    mine.elo_system = signedIn.elo_system;
    mine.favorite = signedIn.favorite;
    mine.favoriteKid = signedIn.favoriteKid;
    mine.online_win = signedIn.online_win;
    mine.online_lose = signedIn.online_lose;
    if (signedIn.account_saves) signedIn.account_saves->HandBack();
    ForceSaveButNotNeedSync();
}

void PlayerDataService::CaculateInstallDay() {
    const engine::DateTime now = engine::DateTime::Now(), last = TimeIn(Preferences().Text("CACHE_DAY"));
    session_in_day = Preferences().Int("CACHE_SESSION_IN_DAY") + 1;
    install_day = Preferences().Int("CACHE_DAY_INSTALL");
    if (Preferences().Text("CACHE_DAY").empty()) {
        install_day = 0;
        session_in_day = 1;
    } else if (last.ticks != 0) {
        const int days = std::max(0, (now - last).Days());
        if (days > 0 || now < last) session_in_day = 1;
        install_day += days;
    }
    Preferences().SetInt("CACHE_SESSION_IN_DAY", session_in_day);
    Preferences().SetText("CACHE_DAY", std::to_string(now.ticks));
    Preferences().SetInt("CACHE_DAY_INSTALL", install_day);
    Preferences().Save();
}

void PlayerDataService::CalculateInstallDay0h(int nextSession) {
    const engine::DateTime now = engine::DateTime::Now(), last = TimeIn(Preferences().Text("CACHE_DAY_0H"));
    session_in_day_0h = nextSession + Preferences().Int("CACHE_SESSION_IN_DAY_0H");
    install_day_0h = Preferences().Int("CACHE_DAY_INSTALL_0H");
    bool aliveOverMidnight = false;
    if (Preferences().Text("CACHE_DAY_0H").empty()) {
        install_day_0h = 0;
        session_in_day_0h = 1;
    } else if (last.ticks != 0 && (now < last || install_day_0h < 0)) {
        session_in_day_0h = 1;
    } else if (last.ticks != 0 && TimeHelper::IsNextDay(last, now)) {
        session_in_day_0h = 1;
        install_day_0h += std::max(1, (now.Date() - last.Date()).Days());
        aliveOverMidnight = fromYesterday_;
    }
    fromYesterday_ = true;
    Preferences().SetInt("CACHE_SESSION_IN_DAY_0H", session_in_day_0h);
    Preferences().SetText("CACHE_DAY_0H", std::to_string(now.ticks));
    Preferences().SetInt("CACHE_DAY_INSTALL_0H", install_day_0h);
    Preferences().Save();
    if (!aliveOverMidnight) return;
    CheckAndLogRetention();
    AnalyticsHelper::LogNormalAnalytic("notkillapp", "", std::string());
}

// Who is still there on certain days after the install.
void PlayerDataService::CheckAndLogRetention() {
    const std::vector<int>& days = ConfigManager::Instance().GameConfigsFrb().retentionLogDay;
    if (session_in_day_0h != 1 || std::ranges::find(days, install_day_0h) == days.end()) return;
    AnalyticsHelper::LogNormalAnalytic("retention_r" + std::to_string(install_day_0h), "level",
                                       GetPlayerData().Level());
}

void PlayerDataService::InitTappedSongs() {
    const std::string text = Preferences().Text(GameConst::TAP_UNIQUE);
    if (!text.empty()) engine::ReadJson(tapped_, text, engine::kPlainJson);
}
void PlayerDataService::SaveTappedSongs() {
    Preferences().SetText(GameConst::TAP_UNIQUE,
                          engine::WriteJson(tapped_, engine::JsonForm::Compact, engine::JsonDialect::Plain));
}
bool PlayerDataService::IsTapStarted(int songId) {
    Init();
    return std::ranges::find(tapped_.songs, songId) != tapped_.songs.end();
}
void PlayerDataService::SetTapStarted(int songId) {
    Init();
    tapped_.songs.push_back(songId);
    SaveTappedSongs();
}
int PlayerDataService::GetTappedCount() {
    Init();
    return static_cast<int>(tapped_.songs.size());
}

}  // namespace game
