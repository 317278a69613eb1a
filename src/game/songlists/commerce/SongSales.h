#pragma once
#include "game/player/GamePlayMode.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

struct ConfigSongPackItem;

// Buying single songs. The price that is shown, the one that is tested and the one that is taken are the same.
struct SongSales {
    enum class Place : std::uint8_t { Shop, SongList, ChartList, SongPack, Quest };

    static SongList ForSale();  // premium songs that the player does not own
    static bool CostsDiamonds(const ConfigSongDataItem& song) { return song.priceRuby > 0; }
    static int Price(const ConfigSongDataItem& song);  // in diamonds for a premium song, in tokens for any other
    static bool CanAfford(const ConfigSongDataItem& song);
    // True when the player owns the song afterwards. Opens the shop for a player who cannot afford it.
    static bool Buy(const ConfigSongDataItem& song, Place place);
};

// The rules of albums.
struct SongPackRules {
    static bool IsUnlocked(const ConfigSongPackItem& pack);
    static bool IsPopular(const ConfigSongPackItem& pack);
    static bool IsForSale(const ConfigSongPackItem& pack);  // for diamonds
    static void LogClick(const char* purpose, const ConfigSongPackItem& pack);
    static void CheckUnlockSong(const ConfigSongPackItem& pack);  // the songs of a bought pack are bought, too
    // For diamonds; opens the shop when they do not suffice.
    static bool Buy(const ConfigSongPackItem& pack, const std::string& from);
    static SongPtr SongOf(std::string_view id);
    static SongPtr TrialSong(const ConfigSongPackItem& pack);
};

// Lets a view start one song, however often it is tapped, until it is armed again.
class SongStarter {
public:
    void Arm() { isArmed_ = true; }
    // With an empty `theme` the song has its own.
    bool Start(const SongPtr& song, GAME_PLAY_MODE mode = GAME_PLAY_MODE::NORMAL, const std::string& from = {},
               const std::string& theme = {});

private:
    bool isArmed_ = true;
};

}  // namespace game
