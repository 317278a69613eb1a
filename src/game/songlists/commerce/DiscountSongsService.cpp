/*
 * Chooses one song at a time to sell at a lower price, and keeps the start of the period, today's
 * song and the one drawn for next time in the preferences. InitSongsForDiscount either restores
 * today's id or starts a new period and draws from the songs for sale. After a restart within the
 * same period only the id is known, not the song object, which is why IdSongDiscount can fall back
 * to the id. When no songs are left for sale, the discount ends.
 */
#include "game/songlists/commerce/DiscountSongsService.h"

#include "engine/base/DateTime.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/kit/KeptDate.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/TimeHelper.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/commerce/SongSales.h"

namespace game {

using namespace engine;

namespace {

bool IsOwned(int id) { return PlayerDataService::Instance().IsSongPurchased(std::to_string(id)); }

}  // namespace

int DiscountSongsService::GetSongIDDisCountToDay() { return ThePreferences().Int(kTodayKey, -1); }
int DiscountSongsService::GetCacheSongIDForDisCount() { return ThePreferences().Int(kNextDayKey, -1); }

int DiscountSongsService::SafeSong(int price) {
    const GameConfigModel& constants = ConfigManager::Instance().GameConfigs();
    // Integer division rounds the reduction down: at 25 percent a price of 99 loses 2475 / 100 =
    // 24 and becomes 75.
    return price - price * constants.percentDiscount / 100;
}

int DiscountSongsService::RequestPriceSong(const ConfigSongDataItem& song) const {
    // The daily discount replaces the song's other offer; the two are not added up.
    return song.id == IdSongDiscount() ? SafeSong(song.priceRuby) : song.GetPriceWithOffer();
}

void DiscountSongsService::InitSongsForDiscount() {
    Preferences& preferences = ThePreferences();
    std::string started = preferences.Text(kStartKey, "");
    // The mended start is written back, so the day count below works with the same value as the
    // preferences.
    if (auto ticks = ParseNumber<std::int64_t>(started); ticks && MendPastDate(*ticks, DateTime::Now())) {
        started = std::to_string(*ticks);
        preferences.SetText(kStartKey, started);
    }
    if (!started.empty() && TimeHelper::GetDifferenceDayBetweenTimestampsWithNow(started) < 1) {
        idSongDiscount_ = GetSongIDDisCountToDay();
        LogV2::Log("discount unchanged: " + std::to_string(idSongDiscount_));
        return LogV2::Log("next discount: " + std::to_string(GetCacheSongIDForDisCount()));
    }
    // The new period counts from now, not from the end of the old one, so days of absence do not
    // lead to several draws.
    preferences.SetText(kStartKey, std::to_string(DateTime::Now().ticks));
    if (started.empty()) LogV2::Log("discount: first start");
    else InitSongsPremium();
}

void DiscountSongsService::InitSongsPremium() {
    // The list has to be filled first, because the draw picks from it.
    ResetListSongForDiscount();
    ResetDisCountSongs();
}

void DiscountSongsService::ResetListSongForDiscount() {
    listSongPremium_ = SongSales::ForSale();
    if (!listSongPremium_.empty()) return;
    LogV2::LogWarning("premium song list is empty, check the configuration");
    OffService();
}

void DiscountSongsService::ResetDisCountSongs() {
    if (listSongPremium_.empty()) {
        LogV2::LogWarning("could not find songs for random discount");
        return OffService();
    }
    // The song drawn last time is taken if it is still for sale. If not, for instance because it
    // has been bought since, a random one takes its place.
    const auto drawn = std::ranges::find(listSongPremium_, GetCacheSongIDForDisCount(), &ConfigSongDataItem::id);
    songDiscount_ = drawn != listSongPremium_.end() ? *drawn : TheRandom().Pick(listSongPremium_);
    ThePreferences().SetInt(kTodayKey, songDiscount_->id);
    SaveAndRandomCacheSongID();
    LogV2::Log("today's discount: " + songDiscount_->songName);
}

SongPtr DiscountSongsService::SaveAndRandomCacheSongID() {
    // The list must not be empty; the callers check that first.
    const SongPtr& song = TheRandom().Pick(listSongPremium_);
    ThePreferences().SetInt(kNextDayKey, song->id);
    return song;
}

// Object, id and stored id are cleared together, since IdSongDiscount would otherwise fall back to
// the old id.
void DiscountSongsService::EndTodaysDiscount() {
    songDiscount_.reset();
    idSongDiscount_ = -1;
    ThePreferences().SetInt(kTodayKey, -1);
}

void DiscountSongsService::OffService() {
    listSongPremium_.clear();
    EndTodaysDiscount();
}

void DiscountSongsService::CheckSongBuyWithSongDiscount(int idBuy) {
    if (listSongPremium_.empty()) return OffService();
    if (songDiscount_ && songDiscount_->id == idBuy) {
        LogV2::Log("user buy song discount");
        EndTodaysDiscount();
    }
    // Taken out of the list, so that the draw below cannot pick the song that was just bought.
    std::erase_if(listSongPremium_, [idBuy](const SongPtr& song) { return song->id == idBuy; });
    // That may have been the last song, and the draw needs at least one.
    if (listSongPremium_.empty()) return OffService();
    if (GetCacheSongIDForDisCount() == idBuy)
        LogV2::Log("user buy song cache push repush" + SaveAndRandomCacheSongID()->songName);
}

void DiscountSongsService::OnLoggedinStatusChanged() {
    if (listSongPremium_.empty()) return OffService();
    ResetListSongForDiscount();
    // The rebuilt list may have come out empty, in which case the discount has already been ended.
    if (listSongPremium_.empty()) return;
    if (songDiscount_ && IsOwned(songDiscount_->id)) songDiscount_.reset();
    if (IsOwned(GetSongIDDisCountToDay()))
        LogV2::Log("discounted song already owned, drawing again: " + SaveAndRandomCacheSongID()->songName);
}

}  // namespace game
