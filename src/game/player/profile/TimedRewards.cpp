// The rewards that wait for the clock: the calendar, the window of double experience, and the free song pack.
#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/shop/ShopCoins.h"
#include "game/songlists/Catalogue.h"
#include "game/songs/SongTitle.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/MessageBoxDataModel.h"

namespace game {
namespace {

constexpr int kCalendarDays = 28;

engine::DateTime Now() { return GlobalService::Instance().GetTimeLocal(); }
engine::DateTime TimeAt(std::int64_t ticks) { return Now() + engine::TimeSpan{ticks - Now().ticks}; }

// An earlier day does not count: setting the clock back, and forward again, would pay each time.
bool IsLaterDayThan(std::int64_t& ticks) {
    MendPastDate(ticks, Now());
    return Now().Date().ticks > ticks;
}

// Any of the songs that the player has not bought, with the offer to play it at once. False when there is none.
bool GiveOneOf(SongList songs) {
    PlayerDataService& player = PlayerDataService::Instance();
    std::erase_if(songs, [&](const SongPtr& song) { return player.IsSongPurchased(song.get()); });
    if (songs.empty()) return false;
    engine::TheRandom().Shuffle(songs);
    const SongPtr song = songs.front();
    player.AddBoughtSong(song->GetCorrectSongId(), Now().ticks);
    MessageBus::Announce({MessageBusType::OnBuySong, {}});
    using LocalizationData::Get;
    const auto play = [song] { PlayerDataService::Instance().PlaySong(song); };
    SceneManager::OpenPopup(
        Scenes::MessageBoxPopupNew,
        MessageBoxDataModel(TitleOf(*song) + "\n " + ArtistOf(*song), Get("549"), {}, Get("31"), play, Get("547")));
    return true;
}

SongList SongsOfCalendar() {
    const auto& table = ConfigManager::Instance().configSongData();
    const SongList chosen = table ? table->GetAllSongDailyReward() : SongList();
    return chosen.empty() ? RewardSongs::Givable() : chosen;
}

const SongPackRewardConfig& PackConfig() { return Singleton::FeatureConfig().SongPackReward.Config(); }

// The next pack, while there are songs left to give. Without a daily offer the first one is the last.
SongList SongsForPack() {
    const std::vector<int>& amounts = PackConfig().amountSongsOffer;
    const int claims = std::max(PlayerDataService::Instance().GetPlayerData().numDayClaimSongPackReward, 0);
    if (claims > 0 && !PackConfig().dailyOfferSong) return {};
    const int most = amounts.empty() ? 0 : amounts[static_cast<std::size_t>(claims) % amounts.size()];
    SongList songs;
    for (const SongPtr& song : CatalogueSongs()) {
        if (std::ssize(songs) >= most) break;
        if (static_cast<UnlockKind>(song->levelUnlock) != UnlockKind::Video || !song->UnlockWithVideo()) continue;
        if (SongUtilities::IsOwnedByPlayer(*song) || ContainsSong(songs, *song)) continue;
        if (!GlobalService::Instance().IsSongOfTheDay(song->zrmID, song->id)) songs.push_back(song);
    }
    return songs;
}

template <class Name>
std::string Joined(const SongList& songs, Name name) {
    std::vector<std::string> parts;
    for (const SongPtr& song : songs) parts.push_back(std::invoke(name, *song));
    return engine::Join(parts, ", ");
}

}  // namespace

// --- the calendar

DailyRewardNormalUserClaimed& PlayerDataService::GetUserDailyReward() {
    PlayerDataModel& profile = GetPlayerData();
    if (!profile.dailyRewardNormal) profile.SetDailyRewardNormal(std::make_shared<DailyRewardNormalUserClaimed>());
    return *profile.dailyRewardNormal;
}

bool PlayerDataService::CanShowDailyRewardNormalPopUp() {
    const bool isFirstDay = Now().Date() <= GetPlayerData().UserFirstPlayDate();
    if (IsNewUser() && isFirstDay) return false;  // a newcomer may leave the game open for days
    DailyRewardNormalUserClaimed& state = GetUserDailyReward();
    return !state.loop && IsLaterDayThan(state.timeOpen);
}

void PlayerDataService::UpdateDayClaimDailyReward(int day) {
    const DailyRewardNormalUserClaimed before = GetUserDailyReward();
    if (before.claimed || !GrantDailyReward(day)) return;
    const bool isLast = day >= kCalendarDays;
    GetPlayerData().SetDailyRewardNormal(std::make_shared<DailyRewardNormalUserClaimed>(DailyRewardNormalUserClaimed{
        .timeOpen = Now().ticks, .currentClaimed = isLast ? 0 : day, .claimed = true, .loop = before.loop || isLast}));
    Save();
    NotificationsManager::Instance().CheckNotifi(NotificationType::G2_dailyReward);
}

// False for a day that the table lacks. Coins take the place of items to continue with, which the game does not have,
// and of a song for who owns them all.
bool PlayerDataService::GrantDailyReward(int day) {
    constexpr const char* kReason = "daily_reward";
    ConfigManager& config = ConfigManager::Instance();
    const auto reward = config.config_daily_reward ? config.config_daily_reward->GetDailyRewardWithDay(day) : nullptr;
    if (!reward) return false;
    if (reward->coin >= 1) ShopCoins::Add(reward->coin, kReason);
    else if (reward->diamond >= 1) AddRuby(reward->diamond, false);
    else if (reward->continue_item >= 1 || (reward->song >= 1 && !GiveOneOf(SongsOfCalendar())))
        ShopCoins::Add(config.GameConfigsFrb().coinRewardWhenOffContinueItemInDailyBonus, kReason);
    return true;
}

void PlayerDataService::ResetDailyRewardState() {
    const auto& state = GetPlayerData().dailyRewardNormal;
    if (state && IsLaterDayThan(state->timeOpen)) GetPlayerData().ActiveReward(false);
}

void PlayerDataService::GMClaimReward(int day) {
    GetPlayerData().SetDailyRewardNormal(
        std::make_shared<DailyRewardNormalUserClaimed>(DailyRewardNormalUserClaimed{.currentClaimed = day}));
    ForceSave(true);
}

// --- double experience

void PlayerDataService::UpdateStateDailyRewardAds(bool active) {
    auto window = std::make_shared<DailyRewardWithAds>(active);
    if (const auto before = GetDailyRewardAdsData()) window->realActive = before->realActive;
    GetPlayerData().SetDailyRewardAds(std::move(window));
    Save();
}

bool PlayerDataService::IsActveDailyRewardWithAds() {
    constexpr std::size_t kMinutesAt = 2;
    const auto window = GetDailyRewardAdsData();
    if (!window || !window->isActive) return false;
    const std::vector<int>& offer = ConfigManager::Instance().GameConfigsFrb().DailyAdOfferReward;
    const double minutes = (Now() - TimeAt(window->timeCache)).TotalSeconds() / 60;
    return window->isActive = offer.size() > kMinutesAt && minutes >= 0 && minutes <= offer[kMinutesAt];
}

void PlayerDataService::UpdateRealRewardAdsWhenPlaySong() {
    if (const auto window = GetDailyRewardAdsData()) window->realActive = IsActveDailyRewardWithAds();
}

bool PlayerDataService::IsActveDailyRewardWithAdsForDoubleExp() {
    const auto window = GetDailyRewardAdsData();
    return window && window->realActive;
}

// --- the song pack

engine::TimeSpan PlayerDataService::TimeSpanWaitClaimSongPackReward() {
    MendPastDate(GetPlayerData().lastTimeClaimSongPackReward, Now());
    return Now() - TimeAt(GetPlayerData().lastTimeClaimSongPackReward);
}

bool PlayerDataService::CanOfferSongPackReward() {
    const bool isDue =
        GetPlayerData().numDayClaimSongPackReward == 0 ||
        (PackConfig().dailyOfferSong && TimeSpanWaitClaimSongPackReward() >= engine::TimeSpan::FromHours(24));
    return isDue && GetAmountSongPackReward() > 0;
}

int PlayerDataService::GetAmountSongPackReward() { return static_cast<int>(SongsForPack().size()); }

const SongList& PlayerDataService::GetListSongPackReward(bool isGenNew) {
    if (!ConfigManager::Instance().configSongData() || (!listSongPackReward.empty() && !isGenNew))
        return listSongPackReward;
    listSongPackReward.clear();
    for (const SongPtr& song : SongsForPack())
        listSongPackReward.emplace_back(song->Clone())->levelUnlock = static_cast<int>(UnlockKind::PackReward);
    numSongClaimedReward = static_cast<int>(listSongPackReward.size());
    numDayUnlockSongPackageReward = GetPlayerData().numDayClaimSongPackReward + 1;
    return listSongPackReward;
}

const SongList& PlayerDataService::SongPackToOffer() {
    const auto isOwned = [](const SongPtr& song) { return SongUtilities::IsOwnedByPlayer(*song); };
    return GetListSongPackReward(std::ranges::any_of(GetListSongPackReward(false), isOwned));
}

void PlayerDataService::OnClaimSongPackReward() {
    const SongList& songs = SongPackToOffer();
    for (const SongPtr& song : songs) GetPlayerData().SetUnlockMethod(song.get(), UNLOCK_METHOD::REWARD_AD);
    numSongClaimedReward = static_cast<int>(songs.size());
    GetPlayerData().ClaimSongPackToday();
    ForceSave(true);
}

std::string PlayerDataService::NumSongUnlockTracking() {
    if (numDayUnlockSongPackageReward == 0)
        numDayUnlockSongPackageReward = GetPlayerData().numDayClaimSongPackReward + 1;
    return "song_package_" + std::to_string(numDayUnlockSongPackageReward);
}
std::string PlayerDataService::SongNameUnlockTracking() const {
    return Joined(listSongPackReward, &ConfigSongDataItem::songName);
}
std::string PlayerDataService::SongIdUnlockTracking() const {
    return Joined(listSongPackReward, &ConfigSongDataItem::IdToString);
}

}  // namespace game
