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

// What the source of a result's songs may use of their list.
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
    virtual bool CanBeNext(const ConfigSongDataItem& /*song*/) const { return true; }   // may "Play next" play it?
    virtual std::shared_ptr<ISongModel> GetSongModel(const std::string& id) const = 0;  // null: none
    virtual void PlaySongListAnimation() = 0;                                           // the card has played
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

// The steps that lists of suggestions are made of.
namespace suggestions {

inline constexpr std::size_t kCount = 10, kUnlimited = std::numeric_limits<std::size_t>::max();

// The songs of the album that is open in discovery; else those of that tab of the home list.
SongList TotalList(const std::string& songTab);
// What home lists under "Suggested" or "Your Song"; nothing for a genre, nor for who comes from discovery.
SongList OfHomeTab(const std::string& songTab);
// Copies of songs that were unlocked but never played, and of those in `total` that the player lacks; the latter first
// for who comes from discovery. `makesFree`: those the player lacks are a gift.
SongList Collect(const SongList& total, std::size_t limit, bool makesFree);
// Today's song from the first of the two lists that has it; null when there is none, or the player owns it.
SongPtr SongOfTheDay(const SongList& suggested, const SongList& total);
// The first songs of the catalogue that are not among `suggested`, as many as that lacks of ten rows.
SongList FillUp(const SongList& suggested, std::size_t rows);
// Copies of the songs that the player's country promotes and the player lacks.
SongList Promoted();

}  // namespace suggestions
}  // namespace game
