#pragma once
#include "engine/time/Task.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Sprite;
}

namespace game {

class ITransitionManager;
class SignalBus;

// What every screen asks about a song: whether it may be played now and how that changes, its start, its cover.
struct SongUtilities {
    static bool IsSongUnlock(const ConfigSongDataItem& song);
    // Gives the song to the player and saves that at once. An UNLOCK_METHOD, and a word for analytics; a song that is
    // the player's already keeps those it has.
    static void UnlockSong(const ConfigSongDataItem& song, int unlockMethodType, const std::string& unlockMethod,
                           SignalBus* signalBus = nullptr);
    // Who has paid coins for a harder version has the song, too. Searches once sold such versions by themselves.
    static void GiveSongsOfBoughtVersions();
    static bool CanBeGiven(const ConfigSongDataItem& song);  // it is locked, and UnlockSong would open it
    static bool IsOwnedByPlayer(const ConfigSongDataItem& song);
    // Any locked song of that difficulty, by the id saves know it by; empty when there is none.
    static std::string GetRandomUnlockableSongIdByDifficulty(std::string_view difficulty,
                                                             const std::set<std::string>& excludedSongIds = {});

    // Goes to the play behind the song's transition, if there is one. The caller says which song is to be played.
    static void PlaySong(SongPtr song, ITransitionManager* transitionManager,
                         std::function<void()> onBeforeSceneLoad = nullptr);

    // --- covers: there is always an answer, at once for one that was loaded before; null when there is no picture
    using Cover = engine::Ref<engine::Sprite>;
    using OnCover = engine::Delegate<void(Cover)>;
    static std::string GetCoverImageUrl(ConfigSongDataItem& song);  // its own, or that of its genre
    static engine::Task<Cover> LoadSquareCoverAsync(SongPtr song);
    static void LoadSquareCover(SongPtr song, OnCover onComplete);
    static void LoadCoverUrl(std::string coverUrl, OnCover onComplete);
    static bool TryLoadFromImageFactoryCache(const std::string& key, const OnCover& onComplete);  // false: no answer
};

}  // namespace game
