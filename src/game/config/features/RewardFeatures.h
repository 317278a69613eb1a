/*
 * Settings records for coins, player levels, gifts and rating popups, with their defaults and
 * remote keys. Larger records are built from smaller ones: CurrencyConfig holds a BeatCoinConfig,
 * and PlayerLevelConfig holds milestones that hold rewards, so remote values follow the same
 * nesting. Only SongPackRewardConfig has logic, which says whether the offer is due and how many
 * songs it has.
 */
#pragma once
// Coins, levels and gifts.
#include "game/config/features/IFeatureConfig.h"

namespace game {

enum class CoinOnboardingType : int { FreeFirst = 0, ForceFirstPurchase = 1 };
DESCRIBED_ENUM(CoinOnboardingType, FreeFirst, ForceFirstPurchase)
enum class ReviveCostType : int { Fixed = 0, Progressive = 1 };
DESCRIBED_ENUM(ReviveCostType, Fixed, Progressive)

struct BeatCoinConfig {
    // The key differs from the member in its first letter alone, and matching ignores case, so
    // either spelling is found.
    CoinOnboardingType OnboardingType = CoinOnboardingType::FreeFirst;
    int OnboardingCoinRewardAmount = 0;
    int SongCoinCost = 0;
    int BasePay = 0;               // for finishing a song
    int StarRepeatMultiplier = 0;  // coins for each star or crown reached again
    int StarNewMultiplier = 0;     // coins for each star or crown reached for the first time
    // The amounts for a fixed and for a progressive price stand side by side in this record; the
    // choice between them is ReviveCostType in CurrencyConfig.
    int FixedReviveCost = 0;
    int ProgressiveReviveMinCost = 0;
    int ProgressiveReviveMaxCost = 0;
    float ProgressiveRevivePriceCurve = 0;
    int GetMoreCoinsAmount = 0;
    DESCRIBED(BeatCoinConfig, (OnboardingType, "onboardingType"), OnboardingCoinRewardAmount, SongCoinCost, BasePay,
              StarRepeatMultiplier, StarNewMultiplier, FixedReviveCost, ProgressiveReviveMinCost,
              ProgressiveReviveMaxCost, ProgressiveRevivePriceCurve, GetMoreCoinsAmount)
};
struct CurrencyConfig {
    BeatCoinConfig CoinConfig;
    bool UsingReviveWithCoins = false;
    // The member takes the name of its type, so the type needs game:: in front, both here and in
    // the initialiser.
    game::ReviveCostType ReviveCostType = game::ReviveCostType::Fixed;
    DESCRIBED(CurrencyConfig, CoinConfig, UsingReviveWithCoins, ReviveCostType)
};

struct SongPackRewardConfig {
    // The free songs to play before the offer is due. At 0 it is due at once.
    int afterNumFreeSong = 0;
    // Entry 0 doubles as the fallback for a day without an entry, so the default {2} gives 2 songs
    // on whatever day. The list starts with an entry and is marked Replaced; the unmarked lists in
    // this header start empty.
    std::vector<int> amountSongsOffer = {2};  // for each day of the offer
    bool dailyOfferSong = true;
    bool bannerClick = true;
    bool bannerColor = true;
    // Returns 0 for an empty list, and the first entry when numDay is below 1 or past the end.
    int GetAmountSongOffer(int numDay) const;
    // The limit is inclusive: with afterNumFreeSong at 3, two songs played give false and three
    // give true.
    bool CanOfferSongPackReward(int numSongFreePlayed) const { return numSongFreePlayed >= afterNumFreeSong; }
    DESCRIBED(SongPackRewardConfig, afterNumFreeSong, (amountSongsOffer, Mark::Replaced), dailyOfferSong, bannerClick,
              bannerColor)
};

struct GiveAwayRewardsConfig {
    int TriggerPoint = 3;
    int Repeat = 3;
    int MaxDeclinesPerday = 0;
    int MaxDeclineDays = 0;
    // Kept as text, not as an enum, so the compiler does not catch a misspelled kind.
    std::string RewardType = "song";
    bool IsFree = true;
    bool ShowNotification = false;
    bool RewardChangeOnDecline = false;
    bool UseNewPopupText = false;
    DESCRIBED(GiveAwayRewardsConfig, (TriggerPoint, "trigger_point"), (Repeat, "repeat"),
              (MaxDeclinesPerday, "max_declines_per_day"), (MaxDeclineDays, "max_decline_days"),
              (RewardType, "reward_type"), (IsFree, "is_free"), (ShowNotification, "show_notification"),
              (RewardChangeOnDecline, "reward_change_on_decline"), (UseNewPopupText, "use_new_popup_text"))
};

enum class GlobalRewardVisualType : int { Main = 0, Simplified = 1 };
DESCRIBED_ENUM(GlobalRewardVisualType, Main, Simplified)
struct GlobalRewardPopupConfig {
    float AnimationSpeedScale = 0;
    bool SimplifiedButton = false;
    GlobalRewardVisualType VisualType = GlobalRewardVisualType::Main;
    DESCRIBED(GlobalRewardPopupConfig, AnimationSpeedScale, SimplifiedButton, VisualType)
};

// Not to be confused with AppShortcutConfig below: this one counts songs of a mission, that one
// has an amount and a song id. Both counts start at 3 but are separate values.
struct AppShortcutsReturnConfig {
    std::string PopupType = "reward";
    int MissionSongCount = 3;
    DESCRIBED(AppShortcutsReturnConfig, (PopupType, "popup_type"), (MissionSongCount, "mission_song_count"))
};
struct AppShortcutConfig {
    int AmountToReward = 3;
    int SongRewardId = -1;  // none
    DESCRIBED(AppShortcutConfig, AmountToReward, SongRewardId)
};

// Starts at 1, so 0 is no named reward.
enum class LevelRewardType : int { Coin = 1, Song = 2 };
DESCRIBED_ENUM(LevelRewardType, Coin, Song)
struct PlayerLevelReward {
    // The empty braces give 0, which is neither Coin nor Song. A reward whose type was left out
    // can be told by that, and a switch over the enum needs to allow for it.
    LevelRewardType RewardType = {};
    std::string RewardId;
    int RewardAmount = 0;
    DESCRIBED(PlayerLevelReward, (RewardType, "type"), (RewardId, "reward_id"), (RewardAmount, "amount"))
};
struct PlayerLevelRewardMilestone {
    // The level is stored with its rewards, so a milestone does not depend on its place in the
    // list, and levels without rewards need no entry.
    int Level = 0;
    std::vector<PlayerLevelReward> Rewards;
    DESCRIBED(PlayerLevelRewardMilestone, Level, Rewards)
};
struct PlayerLevelConfig {
    bool ForceSongPlayOnCTA = false;
    int BaseNoteExp = 0;  // experience for a note
    float ExpLevelScaleMultiplier = 0;
    int BaseSongNeeded = 0;
    int Step = 0;
    int AverageNoteCount = 0;
    std::vector<PlayerLevelRewardMilestone> RewardMilestones;
    // BaseSongNeeded and Step go by the short keys base and step, and RewardMilestones by
    // level_reward_milestones. The milestones use Level and Rewards as they stand, but the rewards
    // inside them have keys again, type, reward_id and amount.
    DESCRIBED(PlayerLevelConfig, ForceSongPlayOnCTA, (BaseNoteExp, "base_note_exp"),
              (ExpLevelScaleMultiplier, "exp_level_scale_multiplier"), (BaseSongNeeded, "base"), (Step, "step"),
              (AverageNoteCount, "average_note_count"), (RewardMilestones, "level_reward_milestones"))
};

struct PopupRatingConfig {
    int PopupShowCountCondition = 0;
    int MaxShowTime = 0;
    DESCRIBED(PopupRatingConfig, PopupShowCountCondition, MaxShowTime)
};

}  // namespace game
