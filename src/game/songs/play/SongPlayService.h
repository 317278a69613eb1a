#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// Starts songs from their cards.
class ISongPlayService {
public:
    using BeforePlay = std::function<void(const SongPtr& song)>;
    virtual ~ISongPlayService() = default;
    // What a card's button does: plays the song, or asks first which of its versions.
    virtual void CheckPlaySongDirectly(const SongPtr& song, int tempPos, const std::string& fromLocation,
                                       BeforePlay onBeforeSongPlay) = 0;
    virtual void PlaySong(const SongPtr& song, int tempPos, const std::string& fromLocation,
                          BeforePlay onBeforeSongPlay) = 0;
};

// What the choice between the versions of a song is given.
struct ChooseDifficultyPopupData {
    SongPtr CurrentSong;
    SongList Difficulties;
    bool ShowEndlessModeButton = false;
    std::function<void()> OnShowCallback = nullptr;
    std::function<void()> OnCloseCallback = nullptr;
    std::function<void(const SongPtr& song)> OnDifficultySelectedCallback = nullptr;
    std::function<void()> OnEndlessModeSelectedCallback = nullptr;
};

class SongPlayService : public ISongPlayService {
public:
    void CheckPlaySongDirectly(const SongPtr& song, int tempPos, const std::string& fromLocation,
                               BeforePlay onBeforeSongPlay) override;
    void PlaySong(const SongPtr& song, int tempPos, const std::string& fromLocation,
                  BeforePlay onBeforeSongPlay) override;
    void OnSongPlay(const SongPtr& song, int tempPos, std::string fromLocation);
    static std::string GetSongPlayLocation();

    // Opens the choice. While nobody offers one, the song itself is played.
    static std::function<void(ChooseDifficultyPopupData)>& ShowChooseDifficulty();
};

}  // namespace game
