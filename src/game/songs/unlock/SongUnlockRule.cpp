#include "game/songs/unlock/SongUnlockRule.h"

#include "game/kit/logging/LogV2.h"
#include "game/player/records/PlayerSongModel.h"

namespace game {

bool IsUnlocked(const ConfigSongDataItem& song, const SongOwnership& owned) {
    if (owned.isSongOfTheDay || (song.IsSongRecommend && song.IsSetFreeUnlock)) return true;
    if (song.levelUnlock >= 0) return owned.removesLevels || owned.level >= song.levelUnlock;
    switch (static_cast<UnlockKind>(song.levelUnlock)) {
        case UnlockKind::Currency:
        case UnlockKind::CurrencyOnly: return owned.isBought;
        case UnlockKind::Pack:
            return IsOfPack(song.Types_S()) && owned.isPackBought && (*owned.isPackBought || owned.isBought);
        case UnlockKind::RewardedVideo: return owned.record && owned.record->IsAdReward();
        case UnlockKind::Video:
        case UnlockKind::PackReward:
            return owned.isBought ||  // for diamonds, by itself or in a pack
                   (owned.record && (owned.record->IsAdReward() || owned.record->unlockMethod >= 0));
    }
    LogV2::LogError("Undefine LevelUnlock " + std::to_string(song.levelUnlock));
    return owned.removesLevels;
}

}  // namespace game
