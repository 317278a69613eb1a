#pragma once
#include "game/kit/singletons/SingletonOf.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// Sells one premium song a day at a lower price, and tells every screen what a song costs.
class DiscountSongsService : public SingletonOf<DiscountSongsService> {
public:
    static constexpr const char* kStartKey = "KEY_LOCAL_SAVE_TIME_DISCOUNT";
    static constexpr const char* kTodayKey = "KEY_LOCAL_SAVE_SONG_ID_DISCOUNT_FOR_TO_DAY";
    static constexpr const char* kNextDayKey = "KEY_LOCAL_SAVE_SONG_ID_DISCOUNT_FOR_NEXT_DAY";

    int IdSongDiscount() const { return songDiscount_ ? songDiscount_->id : idSongDiscount_; }  // -1 when there is none
    const SongPtr& SongDiscount() const { return songDiscount_; }
    static int SafeSong(int price);
    int RequestPriceSong(const ConfigSongDataItem& song) const;  // in diamonds
    void CheckSongBuyWithSongDiscount(int idBuy);                // called after each song that is bought with diamonds

    // Draws a new song when a whole day has passed; on the player's first day nothing is on sale.
    void InitSongsForDiscount();
    void InitSongsPremium();
    void OnLoggedinStatusChanged();
    void OffService();
    static int GetSongIDDisCountToDay();
    static int GetCacheSongIDForDisCount();

private:
    void ResetListSongForDiscount();
    void ResetDisCountSongs();
    SongPtr SaveAndRandomCacheSongID();
    void EndTodaysDiscount();

    int idSongDiscount_ = -1;
    SongPtr songDiscount_;
    SongList listSongPremium_;
};

}  // namespace game
