#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace game {

enum class DifficultyState : int;
class MoveTextBox;
class ScrollerController;
class SongCover;
struct ConfigArtistDiscoveryItem;
struct ConfigSongPackItem;
struct DiscoveryCategory;
struct GenreDataModel;

// What a page of songs shows.
struct SongPage {
    enum class Kind : int { Plain = 0, Album = 1, Genre = 2, Favorites = 3, Artist = 5 };

    using Text = engine::Delegate<std::string()>;  // asked again when another language is chosen

    Text title;
    SongList songs;
    Kind kind = Kind::Plain;
    Text description = {};  // without one an album or artist has "3 of 6 played"
    std::string coverUrl = {};

    // These also tell analytics that songs are started from there.
    static SongPage Of(ConfigSongPackItem& album, int pos, const DiscoveryCategory& model);
    static SongPage Of(const ConfigArtistDiscoveryItem& artist, int pos, const DiscoveryCategory& model,
                       bool fromSuggestion = false);
    static SongPage Of(const GenreDataModel& genre, int pos, const DiscoveryCategory& model);
    static SongPage Of(DifficultyState difficulty);
};

// A page that slides in from the right over discovery.
class BaseListDiscovery : public engine::Component {
public:
    using Text = SongPage::Text;
    static constexpr double ANIM_TIME = 0.25;
    std::vector<engine::Ref<MoveTextBox>> _titles;  // all say the same
    engine::Ref<engine::Label> playedTxt;

    void MoveIn(bool skipAnim);
    void MoveOut();  // deactivates it at the end
    DESCRIBED(BaseListDiscovery, _titles, playedTxt)

protected:
    void OnCreated() override;
    void SetTitle(Text title, Text below = {});

private:
    void SayTitle();

    Text title_, below_;
    MessageSubscriptions messages_;
};

// A page of song cards. With a cover, that rises and fades as the list scrolls, and a top bar takes its place.
class SongListDiscovery : public BaseListDiscovery {
public:
    engine::Ref<ScrollerController> _scroller;
    engine::Ref<SongCover> coverImage;
    engine::Ref<engine::CanvasGroup> _coverContainer, _topBarCanvasGroup;
    engine::Ref<engine::Entity> noItemObj;

    void InitSongs(SongPage page);
    void ExpandFirstSong();
    const SongPage& GetBackupSongList() const { return page_; }
    DESCRIBED(SongListDiscovery, _scroller, coverImage, _coverContainer, _topBarCanvasGroup, noItemObj)

private:
    void OnCreated() override;
    void OnScrolled(engine::Vec2 scroll);
    void ShowCells();
    std::string Played() const;  // "3 of 6 played"
    float Rise() const;

    SongPage page_;
    int currentExpandedIdSong_ = -1;  // outlasts its list
    float topPadding_ = 0;
};

}  // namespace game
