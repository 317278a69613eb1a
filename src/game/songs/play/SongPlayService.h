#pragma once
#include "engine/base/events/Delegate.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// Starts songs from their cards. `tempPos` is the card's place in its list, `fromLocation` a word for that list.
class ISongPlayService {
public:
    using BeforePlay = engine::Delegate<void(const SongPtr& song)>;
    virtual ~ISongPlayService() = default;
    // What a card's button does: plays the song, or asks first which of its versions.
    virtual void CheckPlaySongDirectly(const SongPtr& song, int tempPos, const std::string& fromLocation,
                                       BeforePlay onBeforeSongPlay) = 0;
    // For a locked song that a video opens, it only asks for the video. It stops no other song.
    virtual void PlaySong(const SongPtr& song, int tempPos, const std::string& fromLocation,
                          BeforePlay onBeforeSongPlay) = 0;
};

// Keeps nothing: a popup carries the request that it is to finish, and may outlive the scope of its service.
class SongPlayService : public ISongPlayService {
public:
    void CheckPlaySongDirectly(const SongPtr& song, int tempPos, const std::string& fromLocation,
                               BeforePlay onBeforeSongPlay) override;
    void PlaySong(const SongPtr& song, int tempPos, const std::string& fromLocation,
                  BeforePlay onBeforeSongPlay) override;

    // Testers who approve new files choose them first.
    static void OnSongPlay(const SongPtr& song, int tempPos, const std::string& fromLocation);
    static void OnSongPlayHelper(const SongPtr& song, int tempPos, std::string fromLocation);
    static std::string GetSongPlayLocation();
};

}  // namespace game
