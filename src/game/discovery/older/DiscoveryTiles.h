#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/rows/DiscoveryCards.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/kit/container/Injected.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/songs/play/StartPlay.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class MoveTextBox;
class SOTDService;
class SongCover;
class StarGroupUI;
class VisualState;

// Tells when its box has been in the middle band of the screen for two seconds, with nothing lying over it.
class Impression : public engine::Component {
public:
    bool hiddenByPopups = false;  // otherwise by screens
    engine::Event<> seen;         // once for each stretch of being visible

    void Restart() { visibleFor_ = 0; }
    DESCRIBED(Impression, hiddenByPopups, seen)

private:
    void OnDisabled() override { Restart(); }
    void OnFixedStep() override;
    bool IsVisible() const;
    float visibleFor_ = 0;
};

// A song in a row of the older discovery tab. A tap plays it, or asks for its video.
class SongDiscoveryItem : public BaseSearchItem<ConfigSongDataItem>, public Injected<SongDiscoveryItem> {
public:
    engine::Ref<SongCover> webImage;
    engine::Ref<MoveTextBox> songName, authorName;
    engine::Ref<VisualState> stateSong;  // open, video, locked
    engine::Ref<StarGroupUI> stateStar;
    engine::Ref<engine::Entity> stateSotd, newBadge;
    engine::Ref<engine::Label> sotdTimer;

    void Construct(SOTDService* songOfTheDay) { songOfTheDay_ = songOfTheDay; }
    virtual void OnSongClicked();
    void LogImpression();
    DESCRIBED(SongDiscoveryItem, webImage, songName, authorName, stateSong, stateStar, stateSotd, newBadge, sotdTimer,
              OnSongClicked, LogImpression)

protected:
    enum class Access : int { Open, Video, Locked };
    void OnCreated() override;
    void OnEnabled() override { Redraw(); }
    void OnFrame() override;
    void Show() override;
    virtual Access AccessToSong() const;
    void Start(const SongPtr& song, PlayTransition transition) const;

private:
    void Redraw();
    void PlaySong(const SongPtr& song) { Start(song, PlayTransition::Cover); }

    SOTDService* songOfTheDay_ = nullptr;
};

// A song that music notes unlock. It plays also while its lock is shown.
class SongShardDiscoverItem : public SongDiscoveryItem {
public:
    void OnSongClicked() override;
    DESCRIBED(SongShardDiscoverItem)

private:
    Access AccessToSong() const override;
};

// An album in a row or in the grid.
class AlbumDiscoveryItem : public BaseSearchItem<ConfigSongPackItem> {
public:
    engine::Ref<SongCover> webImage;
    engine::Ref<MoveTextBox> songName, authorName;

    void OnAlbumClicked();
    void LogImpression() const;
    DESCRIBED(AlbumDiscoveryItem, webImage, songName, authorName, OnAlbumClicked, LogImpression)

private:
    void Show() override;
    void Log(const std::string& event, bool withParty) const;
};

// A genre's banner.
class GenreDiscoveryItem : public BaseSearchItem<GenreDataModel> {
public:
    engine::Ref<SongCover> image;
    engine::Ref<engine::Label> genreName;

    void OnGenreClicked();
    DESCRIBED(GenreDiscoveryItem, image, genreName, OnGenreClicked)

private:
    void Show() override;
};

// The tile of one difficulty.
class DifficultyItem : public BaseSearchItem<DifficultyState> {
public:
    engine::Ref<engine::Label> difficultyText;
    engine::Ref<VisualState> state;  // by difficulty

    void OnItemClicked() { ReportClick(); }
    DESCRIBED(DifficultyItem, difficultyText, state, OnItemClicked)

private:
    void Show() override;
};

class GenreDiscoveryScrollview : public BaseSearchScrollviewData<GenreDataModel> {
    DESCRIBED(GenreDiscoveryScrollview)
};

class DifficultyScrollView : public BaseSearchScrollviewData<DifficultyState> {
    DESCRIBED(DifficultyScrollView)
};

// The row of the songs that music notes unlock, with the player's way to the next one.
class SongShardDiscovery : public FY_SongScrollView {
public:
    engine::Ref<engine::Entity> SongShardUI;
    engine::Ref<engine::ProgressBar> sldCurrentShard;
    engine::Ref<engine::Label> txtShardProgress;

    void Refresh() override;
    void OnClickInfo();
    DESCRIBED(SongShardDiscovery, SongShardUI, sldCurrentShard, txtShardProgress, OnClickInfo)
};

}  // namespace game
