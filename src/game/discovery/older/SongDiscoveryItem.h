#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/kit/container/Construction.h"
#include "game/kit/container/Injected.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/play/StartPlay.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class MoveTextBox;
class SOTDService;
class SongCover;
class StarGroupUI;
class VisualState;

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

}  // namespace game
