// What a watched video pays.
#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/log/LogActionService.h"
#include "game/ui/widgets/Toast.h"

namespace game {
namespace {

constexpr const char *kLimitDay = "LIMIT_VIDEO_DAY", *kLimitCount = "LIMIT_VIDEO_COUNT";

struct RewardRow {
    TypeReward type;
    // The reward's name in analytics; the name of its type when this is null.
    const char* label;
    const char* logWord = nullptr;                  // null: no line in the log
    MessageBusType message = MessageBusType::NONE;  // announced when it is earned
};
using Bus = MessageBusType;
constexpr RewardRow kRewards[] = {
    {TypeReward::Life, "item"},
    {TypeReward::Ruby, "currency", "Ruby"},
    {TypeReward::UnlockSong, "song_unlock", "UnlockSong", Bus::UnlockSongWithVideo},
    {TypeReward::GachaKey, "item"},
    {TypeReward::ContinueGame, "revive", "ContinueGame", Bus::RewardForContinueGame},
    {TypeReward::DubbleCoin, "currency_x2", "DubbleCoin"},
    {TypeReward::DoubleExp, "exp_x2"},
    {TypeReward::SpecialGiftRuby, "currency", "SpecialGiftRuby"},
    {TypeReward::DailyReward, "daily_reward"},
    {TypeReward::AbLevelReward, "level_reward", nullptr, Bus::ClaimLevelReward},
    {TypeReward::AbTrialSong, "ab_trial_song", nullptr, Bus::TrialSong},
    {TypeReward::SongPlayCheckPoint, "play_checkpoint"},
    {TypeReward::UnlockSpecialSong, "song_unlock"},
    {TypeReward::ImportSong, nullptr},
    {TypeReward::WatchRewardAdsToPlayEndless, "play_endless", nullptr, Bus::WatchRewardAdsToPlayEndless},
    {TypeReward::WatchRewardAdsToPlayWeeklyChallenge, nullptr, nullptr, Bus::WatchRewardAdsToPlayWeeklyChallenge},
    {TypeReward::X2GiftBox, "gift_x2", nullptr, Bus::X2GiftBox},
    {TypeReward::UnlockSelectionThemeV2, "theme_unlock", nullptr, Bus::UnlockSelectionThemeV2},
    {TypeReward::RubyOnceTime, "currency", "Ruby"},
    {TypeReward::RoomPasswordDay, "bm_room_password", nullptr, Bus::RoomPasswordDay},
    {TypeReward::SongChangeDay, "bm_song_search", nullptr, Bus::SongChangeDay},
    {TypeReward::ShopItem_Tile, "tile", nullptr, Bus::ShopItem},
    {TypeReward::ShopItem_Background, "background", nullptr, Bus::ShopItem},
    {TypeReward::unlock_theme, nullptr, "UnlockTheme", Bus::UnlockTheme},
    {TypeReward::avatar_unlock, nullptr, "UnlockTheme", Bus::UnlockAvatar},
    {TypeReward::SongPackReward, "song_pack_reward", "Songpackreward", Bus::UnlockSongPackReward},
    {TypeReward::ExtraRevivePackage, "multi_revive", "ExtraRevivePackage", Bus::RewardForExtraRevivePackage},
    {TypeReward::GetMoreCoins, "get_more_coin", "GetMoreCoins"},
};

const RewardRow& RowOf(TypeReward type) { return *std::ranges::find(kRewards, type, &RewardRow::type); }

// These rewards change only the running play, so there is nothing to save. They are given after the ad: a song must not
// go on behind it.
bool GoesOnWithPlay(MessageBusType reward) {
    return reward == Bus::RewardForContinueGame || reward == Bus::RewardForExtraRevivePackage ||
           reward == Bus::TrialSong;
}

// Says how many there were, as the screen that offered the video may have no counter for diamonds.
void PayDiamonds(int amount) {
    PlayerDataService::Instance().AddRuby(amount, false);
    ShowToast("+" + std::to_string(amount), engine::TheAssets().Load<engine::Sprite>("pictures/marks/gem"));
    LogActionService::Instance().logRubyReceive(amount, RubyReceiveType::From_Video_Rewarded);
}

void UseUpDiamondVideo() {
    if (ConfigManager::Instance().GameConfigsFrb().limitWatchVideoReward <= 0) return;
    const int left = AdHelper::DiamondVideosLeft();
    if (left <= 0) return;
    engine::ThePreferences().SetInt(kLimitCount, left - 1);
    engine::ThePreferences().Save();
    MessageBus::Announce({Bus::RewardRubyCount, {}});
}

void PayDailyOffer() {
    PlayerDataService& player = PlayerDataService::Instance();
    const std::vector<int>& offer = ConfigManager::Instance().GameConfigsFrb().DailyAdOfferReward;
    player.UpdateStateDailyRewardAds(true);
    if (!offer.empty()) player.AddRuby(offer[0], false);
    if (offer.size() > 1) player.AddCoin(offer[1]);
}

void StartDoubleExperience() {
    AnalyticsHelper::LogNormalAnalytic("1st_VideoAdspopup_show", "", "");
    const std::int64_t now = GlobalService::Instance().GetCurrentUTCTime().ticks;
    engine::ThePreferences().SetText("CACHE_DOUBLE_EXP_MAR1", std::to_string(now));
    engine::ThePreferences().Save();
}

}  // namespace

std::string AnalyticsLabelOf(TypeReward type) {
    const char* label = RowOf(type).label;
    return label ? label : engine::KeyToText(type);
}

int AdHelper::DiamondVideosLeft() {
    const int limit = ConfigManager::Instance().GameConfigsFrb().limitWatchVideoReward;
    if (limit <= 0) return std::numeric_limits<int>::max();
    engine::Preferences& kept = engine::ThePreferences();
    const engine::DateTime now = engine::DateTime::Now();
    const auto numberOf = [](engine::DateTime day) { return (day.Year() * 100 + day.Month()) * 100 + day.Day(); };
    const int last = kept.Int(kLimitDay, -1), today = numberOf(now);  // 20261227
    if (last < today) kept.SetInt(kLimitCount, limit);                // a clock that was set back renews nothing
    if (last < today || last > numberOf(now + engine::TimeSpan::FromDays(1))) kept.SetInt(kLimitDay, today);
    return std::min(kept.Int(kLimitCount, limit), limit);  // which may have come down since
}

int AdHelper::DiamondsForVideo() {
    ConfigManager& configs = ConfigManager::Instance();
    const int remote = configs.GameConfigsFrb().videoAdsRewardRuby;
    return remote != 0 ? remote : configs.GameConfigs().videoAdsRewardRuby;
}

void AdHelper::RewardFinishVideoAd() {
    PlayerDataService& player = PlayerDataService::Instance();
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    const RewardRow& row = RowOf(typeReward);
    Message message{row.message, {}};
    switch (typeReward) {
        case TypeReward::Ruby:
            PayDiamonds(DiamondsForVideo());
            UseUpDiamondVideo();
            break;
        case TypeReward::SpecialGiftRuby: PayDiamonds(remote.videoAdsSpecialGiftRuby); break;
        case TypeReward::RubyOnceTime:
            PayDiamonds(ConfigManager::Instance().GameConfigs().videoAdsRewardRubyLimitTime);
            break;
        case TypeReward::DubbleCoin: {
            const int hits = TheCounter().perfect + TheCounter().good + TheCounter().bad;
            player.AddCoin(static_cast<int>(remote.coinPerTile * static_cast<float>(hits)) + 1);
            break;
        }
        case TypeReward::DoubleExp: StartDoubleExperience(); break;
        case TypeReward::DailyReward: PayDailyOffer(); break;
        case TypeReward::SongPackReward: player.OnClaimSongPackReward(); break;
        case TypeReward::GetMoreCoins:
            if (auto* signals = FindGameService<SignalBus>()) signals->Fire(GetMoreCoinsRewardSignal());
            break;
        case TypeReward::UnlockSong:
            if (player.IsSongPurchased(std::to_string(idSongForUnlock))) message = {};
            else message.data = idSongForUnlock;
            break;
        case TypeReward::AbTrialSong: message.data = idSongForTrial; break;
        case TypeReward::WatchRewardAdsToPlayEndless: message.data = idSongPlayEndlessMode; break;
        case TypeReward::WatchRewardAdsToPlayWeeklyChallenge: message.data = idWeeklyChallengeSongForUnlock; break;
        case TypeReward::UnlockSelectionThemeV2: message.data = nameTheme; break;
        default: break;
    }
    if (row.logWord) LogV2::Log(std::string("AdsV2 - Event: VideoAds_RewardType ") + row.logWord);
    // The listeners give the reward within this call, so all of it reaches the disk with this frame.
    if (message.messageType != Bus::NONE && !GoesOnWithPlay(message.messageType))
        MessageBus::AnnouceHighPriorityMessage(std::exchange(message, {}));
    player.ForceSave(false);
    if (message.messageType != Bus::NONE) MessageBus::Announce(std::move(message));
    MessageBus::Announce({Bus::VideoAdsRewarded, typeReward});
}

}  // namespace game
