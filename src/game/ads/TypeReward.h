#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What a rewarded video is watched for.
// clang-format off
enum class TypeReward : int {
    Life = 0, Ruby = 1, UnlockSong = 2, GachaKey = 3, ContinueGame = 4, DubbleCoin = 5, DoubleExp = 6,
    SpecialGiftRuby = 7, DailyReward = 8, AbLevelReward = 9, AbTrialSong = 10, SongPlayCheckPoint = 11,
    UnlockSpecialSong = 12, ImportSong = 13, WatchRewardAdsToPlayEndless = 14,
    WatchRewardAdsToPlayWeeklyChallenge = 15, X2GiftBox = 16, UnlockSelectionThemeV2 = 17, RubyOnceTime = 18,
    RoomPasswordDay = 20, SongChangeDay = 21, ShopItem_Tile = 22, ShopItem_Background = 23, unlock_theme = 24,
    avatar_unlock = 25, SongPackReward = 26, ExtraRevivePackage = 27, GetMoreCoins = 28,
};
DESCRIBED_ENUM(TypeReward,
    Life, Ruby, UnlockSong, GachaKey, ContinueGame, DubbleCoin, DoubleExp, SpecialGiftRuby, DailyReward, AbLevelReward,
    AbTrialSong, SongPlayCheckPoint, UnlockSpecialSong, ImportSong, WatchRewardAdsToPlayEndless,
    WatchRewardAdsToPlayWeeklyChallenge, X2GiftBox, UnlockSelectionThemeV2, RubyOnceTime, RoomPasswordDay,
    SongChangeDay, ShopItem_Tile, ShopItem_Background, unlock_theme, avatar_unlock, SongPackReward,
    ExtraRevivePackage, GetMoreCoins)
// clang-format on

std::string AnalyticsLabelOf(TypeReward type);

}  // namespace game
