/*
 * A row for one song, whose clicks go out through two delegates instead of being handled here. The
 * owning list sets the delegates, the favourites flag and the tab category before it calls Show,
 * because drawing the row depends on them. Subclasses add to the row by overriding
 * RefreshItemView: they call the base version first, then stop if Model() is null. Message
 * subscriptions are dropped when the row is disabled.
 */
#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Graphic;
class Label;
class Toggle;
}  // namespace engine

namespace game {

class ItemChartControll;
class PreviewButton;
class SongCover;
class SongStatusBanner;
class StarGroupUI;

// NONE means that a tab item chooses no category. The number itself is passed to the song table's
// filter, so changing a value changes which songs are found.
enum class SongListTabCategory : int { NONE = -3, ALL = -2, PIANO = 1, BAND = 2, GUITAR = 3 };

DESCRIBED_ENUM(SongListTabCategory, NONE, ALL, PIANO, BAND, GUITAR)

// A song in the older lists. Whoever owns the row starts and buys its song.
class SongItemView : public ItemInSongList {
public:
    engine::Ref<engine::Label> lbSongTitle, lbAuthor, lbIndex, priceRuby, lblRequied, lbSafePercent;
    engine::Ref<engine::Entity> btnPlaySong, btnBuySong, rubyIcon, coinIcon, videoIcon;
    engine::Ref<engine::Entity> normalUI, discountSongObj, eventSafeObj, notification, levelRankingBG;
    engine::Ref<engine::Graphic> imgBG;
    engine::Ref<engine::Toggle> favorite;
    engine::Ref<ItemChartControll> ChartUI;
    engine::Ref<SongStatusBanner> bannerSongStatus;
    engine::Ref<PreviewButton> preview;
    engine::Ref<SongCover> cover;
    engine::Ref<StarGroupUI> stars;

    engine::Delegate<void(const SongPtr&)> OnSongSelected;
    // Passes the row and not just its song, so that the buyer can refresh it and make its play
    // button pulse.
    engine::Delegate<void(SongItemView&)> OnTryToBuySong;
    bool isInFavorites = false;  // the row stands in the list of favourites, which drops it with its heart
    SongListTabCategory currentSongListTabCategory = SongListTabCategory::ALL;

    // The index counts from 1. The song may be null: SongPack passes null for a row it hides.
    void Show(SongPtr song, int index);
    const SongPtr& Model() const { return model_; }
    bool IsLock() const { return isLock_; }
    virtual void RefreshItemView();
    void SetAnimBtnPlay(bool active);  // makes the play button pulse
    static bool IsLocked(const ConfigSongDataItem& song);

    void OnSongItemClicked();
    void OnSongBuyItemClicked();
    void ToggleFavouriteChange(bool isOn);
    void ShowLevelRanking();

    DESCRIBED(SongItemView, lbSongTitle, lbAuthor, lbIndex, priceRuby, lblRequied, lbSafePercent, btnPlaySong,
              btnBuySong, rubyIcon, coinIcon, videoIcon, normalUI, discountSongObj, eventSafeObj, notification,
              levelRankingBG, imgBG, favorite, ChartUI, bannerSongStatus, preview, cover, stars, OnSongItemClicked,
              OnSongBuyItemClicked, ToggleFavouriteChange, ShowLevelRanking)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void ShowRecord() const;
    void ShowLock(bool isCharted) const;
    void ShowWayToUnlock() const;

    SongPtr model_;
    int index_ = 0;
    bool isLock_ = false;
    engine::Tween pulse_;
    MessageSubscriptions messages_;
};

}  // namespace game
