#pragma once
#include "game/player/GamePlayMode.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class RectBox;
}

namespace game {

class ISongModel;
class SongCardUGUI;

// The countdown to the song that starts by itself, in seconds.
struct AutoPlayNextSongTimerSignal {
    float RemainingTime = 0, TotalTime = 0;
};

// The places in a result's list that its IResultSongListController may fill.
class IResultSongContainer {
public:
    virtual ~IResultSongContainer() = default;
    virtual engine::RectBox* EventProgressContainer() const = 0;  // a place for an event's progress
    virtual engine::RectBox* HeaderPrefab() const = 0;            // the area above the songs
};

// A scope's own source of the songs to suggest after a result.
class IResultSongListController {
public:
    virtual ~IResultSongListController() = default;
    virtual SongList GetSongList() = 0;
    virtual GAME_PLAY_MODE GetGamePlayMode() const = 0;
    virtual void SetResultSongContainer(IResultSongContainer& container) = 0;
    virtual bool CanGetSongList() const = 0;
    // Whether "Play next" may start the song.
    virtual bool CanBeNext(const ConfigSongDataItem& /*song*/) const { return true; }
    // The song's record; null when it has none.
    virtual std::shared_ptr<ISongModel> GetSongModel(const std::string& id) const = 0;
    // Called when the result card has played.
    virtual void PlaySongListAnimation() = 0;
    virtual void UpdateSongCardVisual(SongCardUGUI& /*card*/) {}
};

// The source of the home screen: ten songs that are unplayed or locked, with the song of the day second.
class ResultSongListController : public IResultSongListController {
public:
    SongList GetSongList() override;
    GAME_PLAY_MODE GetGamePlayMode() const override { return GAME_PLAY_MODE::NORMAL; }
    void SetResultSongContainer(IResultSongContainer&) override {}
    bool CanGetSongList() const override { return true; }
    std::shared_ptr<ISongModel> GetSongModel(const std::string& id) const override;
    void PlaySongListAnimation() override {}
};

// The steps from which a list of suggestions is built.
namespace suggestions {

inline constexpr std::size_t kCount = 10, kUnlimited = std::numeric_limits<std::size_t>::max();

// The songs of the album that is open in discovery; when there is none, those of the home list's tab `songTab`.
SongList TotalList(const std::string& songTab);
// The songs that home lists under "Suggested" or "Your Song". Empty for a genre, and for players who come from
// discovery.
SongList OfHomeTab(const std::string& songTab);
// Copies of the songs that were unlocked but never played, and of those in `total` that the player lacks. For players
// who come from discovery the latter stand first. With `makesFree` they are free.
SongList Collect(const SongList& total, std::size_t limit, bool makesFree);
// The song of the day, from the first of the two lists that has it; null when there is none, or the player owns it.
SongPtr SongOfTheDay(const SongList& suggested, const SongList& total);
// The first songs of the catalogue that are not among `suggested`: as many as are missing in a list of `rows` rows to
// have ten.
SongList FillUp(const SongList& suggested, std::size_t rows);
// Copies of the songs that the player's country promotes and the player lacks.
SongList Promoted();

}  // namespace suggestions
}  // namespace game
