#include "game/songlists/commerce/SongSales.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/LogActionModel.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/commerce/DiscountSongsService.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

namespace {

constexpr int kEveryInstrument = -2;

void OpenShop(bool forDiamonds) { SceneManager::OpenPopup(Scenes::ShopPopup, OpenShopData::Lacking(forDiamonds)); }

// For analytics.
const char* NameOf(SongSales::Place place, bool forDiamonds) {
    if (place == SongSales::Place::Quest) return forDiamonds ? "daily_quest" : "dailyquest";
    constexpr const char* kNames[] = {"", "SongList", "ChartList", "SongPack"};
    return kNames[static_cast<int>(place)];
}

}  // namespace

SongList SongSales::ForSale() {
    const std::shared_ptr<ConfigSongData> table = ConfigManager::Instance().configSongData();
    SongList songs = table ? table->GetSongListFilter(SongListTabType::PREMIUM, kEveryInstrument) : SongList();
    std::erase_if(songs, [](const SongPtr& song) {
        return song->UnlockWithVideo() || PlayerDataService::Instance().IsSongPurchased(song->IdToString());
    });
    return songs;
}

int SongSales::Price(const ConfigSongDataItem& song) {
    return CostsDiamonds(song) ? DiscountSongsService::Instance().RequestPriceSong(song) : song.GetPriceWithOffer();
}

bool SongSales::CanAfford(const ConfigSongDataItem& song) {
    PlayerDataService& player = PlayerDataService::Instance();
    return (CostsDiamonds(song) ? player.GetRuby() : player.GetCoin()) >= Price(song);
}

bool SongSales::Buy(const ConfigSongDataItem& song, Place place) {
    PlayerDataService& player = PlayerDataService::Instance();
    if (player.IsSongPurchased(song.IdToString())) return true;
    const bool forDiamonds = CostsDiamonds(song);
    if (!forDiamonds && song.priceCoin < 1) return false;
    if (!CanAfford(song)) {
        OpenShop(forDiamonds);
        return false;
    }
    DiscountSongsService& discounts = DiscountSongsService::Instance();
    const bool isDiscounted = place == Place::SongPack || song.id == discounts.IdSongDiscount();
    player.AddBoughtSong(song.IdToString(), DateTime::Now().ticks);
    if (forDiamonds) {
        player.AddRuby(-Price(song), false);
        discounts.CheckSongBuyWithSongDiscount(song.id);
        LogActionService::Instance().logRubySpent(song.priceRuby, RubySpendType::To_Purchase_Song);
        if (place != Place::Shop) LogActionService::Instance().LogUserAddPremiumSong(song.songName);
    } else {
        player.AddCoin(-Price(song));
    }
    player.Save();
    AnalyticsHelper::LogNormalSongPurchase(song.songName, isDiscounted, NameOf(place, forDiamonds), forDiamonds);
    if (place != Place::Shop) MessageBus::Announce({MessageBusType::OnBuySong, {}});
    return true;
}

bool SongPackRules::IsUnlocked(const ConfigSongPackItem& pack) {
    return pack.TypeP() == TypesPack::FREE || PlayerDataService::Instance().IsBoughtPack(pack.id);
}

bool SongPackRules::IsPopular(const ConfigSongPackItem& pack) {
    return Trim(pack.group_pack) == Trim(GROUP_PACK::POPULAR);
}

bool SongPackRules::IsForSale(const ConfigSongPackItem& pack) {
    return pack.TypeP() == TypesPack::DIAMOND && !IsUnlocked(pack);
}

void SongPackRules::LogClick(const char* purpose, const ConfigSongPackItem& pack) {
    AnalyticsHelper::LogPairs("promote_album_click", {{"for", purpose}, {"album", pack.albumName}});
}

void SongPackRules::CheckUnlockSong(const ConfigSongPackItem& pack) {
    if (pack.TypeP() == TypesPack::FREE || !IsUnlocked(pack)) return;
    for (const std::string& id : pack.SongIDs()) PlayerDataService::Instance().BuySong(id);
}

bool SongPackRules::Buy(const ConfigSongPackItem& pack, const std::string& from) {
    if (pack.TypeP() != TypesPack::DIAMOND || IsUnlocked(pack)) return false;
    if (!PlayerDataService::Instance().BuySongPack(pack)) {
        OpenShop(true);
        return false;
    }
    if (!pack.eventName.empty()) AnalyticsHelper::LogNormalAnalytic(pack.eventName, "from", from);
    GlobalService::Instance().ReadyForSync(true);
    return true;
}

SongPtr SongPackRules::SongOf(std::string_view id) { return CatalogueSong(ParseNumber<int>(id).value_or(0)); }

SongPtr SongPackRules::TrialSong(const ConfigSongPackItem& pack) {
    return pack.SongIDs().empty() ? nullptr : SongOf(pack.SongIDs().front());
}

bool SongStarter::Start(const SongPtr& song, GAME_PLAY_MODE mode, const std::string& from, const std::string& theme) {
    if (!song || !std::exchange(isArmed_, false)) return false;
    StartPlay(song, {.mode = mode, .from = from, .theme = theme});
    GlobalService::Instance().isInChartList = SongListViewFillter::ShowsChart();
    return true;
}

}  // namespace game
