#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

struct PlayerSongModel;

// What decides whether a player may play a song, beside the song itself.
struct SongOwnership {
    int level = 0;
    bool isBought = false;                    // as a single song, not in a pack
    std::optional<bool> isPackBought = {};    // the pack it is in; nothing when no pack has it
    const PlayerSongModel* record = nullptr;  // its best play, or how it was unlocked; null without either
    bool isSongOfTheDay = false;
    bool removesLevels = false;  // a test in which songs ask for no level
};

// The values of ConfigSongDataItem::levelUnlock. From 0 on it is the level that opens the song.
enum class UnlockKind : int {
    Video = -1,
    Pack = -2,
    RewardedVideo = -3,  // a record of another kind does not do
    Currency = -4,
    CurrencyOnly = -5,
    PackReward = -6,
};

bool IsUnlocked(const ConfigSongDataItem& song, const SongOwnership& owned);

}  // namespace game
