#include "game/discovery/DiscoveryFY_Panel.h"

#include "engine/ui/list/ListCell.h"
#include "engine/ui/list/VirtualList.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/discovery/rows/FY_AlbumScrollview.h"
#include "game/discovery/rows/FY_SOTDScrollView.h"
#include "game/discovery/rows/SongVideoScrollview.h"
#include "game/home/promotion/SongBannerPromotion.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/entry/RaceCards.h"
#include "game/player/TimeManager.h"
#include "game/songlists/daily/SOTDService.h"

namespace game {

using namespace engine;

void DiscoveryFY_Panel::Construct(DiscoveryItemData& discoveryItemData, Container* resolver) {
    data_ = &discoveryItemData;
    resolver_ = resolver;
}

void DiscoveryFY_Panel::OnCreated() {
    _loopList->made += {*this, [this](ListCell& row) { resolver_->Inject(row.Owner()); }};
    const auto refresh = [this](const auto&) { Refresh(); };
    TimeManager::Instance().OnNewDay += {*this, refresh};
    if (auto* songOfTheDay = resolver_->TryResolve<SOTDService>()) songOfTheDay->OnSetSOTD += {*this, refresh};
    if (auto* signals = resolver_->TryResolve<SignalBus>()) {
        signals->Subscribe<SongRaceStartEvent>({*this, refresh});
        signals->Subscribe<SongRaceEndEvent>({*this, refresh});
        signals->Subscribe<SongRaceRefreshSongListEvent>({*this, refresh});
        signals->Subscribe<SongRaceCoolDownCompleteEvent>({*this, refresh});
    }
}

void DiscoveryFY_Panel::InitScrollview() {
    isStale_ = false;
    const Vec2 scroll = _loopList->View().Scroll();
    PrepareData();
    _loopList->Show(static_cast<int>(activeRows_.size()), {this, &DiscoveryFY_Panel::OnGetItemByIndex});
    _loopList->View().ScrollTo(scroll);
}

void DiscoveryFY_Panel::OnEnabled() {
    if (!isStale_) return;
    Start([this]() -> Routine {  // its rows come to life after it does
        co_await NextFrame();
        if (isStale_) InitScrollview();
    });
}

void DiscoveryFY_Panel::Refresh() {
    if (activeRows_.empty()) return;
    if (Active()) InitScrollview();
    else isStale_ = true;  // a page or the search lies over it
}

void DiscoveryFY_Panel::PrepareData() {
    using enum EDiscoveryRowType;
    forYou_ = DiscoveryItemData::GetDiscoveredForYouData();
    videos_ = DiscoveryItemData::GetDiscoveredSongData(E_DISCOVERY::NEW_SONGS);
    songsOfTheDay_ = DiscoveryItemData::GetDiscoveredSongData(E_DISCOVERY::SOTD, 2);
    played_ = DiscoveryItemData::GetRecentlyPlayedSongList();
    albums_ =
        played_.empty() ? FirstOf(DiscoveryExtension::Albums(), 5) : DiscoveryItemData::GetForYouAlbumData(played_);

    const auto promotions = SongBannerPromotion::Offered();
    promotion_ = promotions.empty() ? nullptr : promotions.front();

    const auto& flag = Singleton::FeatureConfig().NewSongsDiscovery;
    activeRows_ = {ForYou, NewSongVideo, SOTD, Album, Recent, SongPromotion, SongRace};
    if (flag.IsEnabled() && !flag.Config().RowOrders.empty()) activeRows_ = flag.Config().RowOrders;
    std::erase_if(activeRows_, [this](EDiscoveryRowType row) {
        switch (row) {
            case ForYou: return forYou_.empty();
            case NewSongVideo: return videos_.empty();
            case SOTD: return songsOfTheDay_.empty();
            case Album: return albums_.empty();
            case Recent: return played_.empty();
            case SongPromotion: return !promotion_;
            case SongRace: return RaceCardKind(resolver_->TryResolve<ISongRaceManager>()) == TypeCell::Empty;
            default: return true;  // no row can show it
        }
    });
}

ListCell& DiscoveryFY_Panel::SongRow(E_DISCOVERY kind, const SongList& songs) {
    constexpr int kShown = 10;
    ListCell& cell = _loopList->Take("SongRow");
    auto& row = *cell.Owner().Get<FY_SongScrollView>();
    const DiscoveryCategory model = *data_->FindModel(kind);
    row.onSeeAll = {*this, [this, model, songs] { onSeeAllSongs({[model] { return model.Title(); }, songs}); }};
    row.InitData(model, FirstOf(songs, kShown));
    return cell;
}

ListCell* DiscoveryFY_Panel::OnGetItemByIndex(VirtualList& list, int index) {
    using enum EDiscoveryRowType;
    const EDiscoveryRowType type = activeRows_.at(static_cast<std::size_t>(index));
    if (type == ForYou) return &SongRow(E_DISCOVERY::PLAYLIST_FOR_YOU, forYou_);
    if (type == SongRace) {  // the card drives itself
        const bool isRunning =
            RaceCardKind(resolver_->TryResolve<ISongRaceManager>()) == TypeCell::SongRaceProgressBanner;
        return &list.Take(isRunning ? "RaceProgressRow" : "RaceInvitationRow");
    }
    if (type == Recent) return &SongRow(E_DISCOVERY::RECENTLY_PLAY, played_);

    const char* const name = type == NewSongVideo    ? "VideoRow"
                             : type == SOTD          ? "SOTDRow"
                             : type == SongPromotion ? "BannerRow"
                                                     : "AlbumRow";
    ListCell& cell = list.Take(name);
    if (auto* banner = cell.Owner().GetBelow<SongBannerPromotion>()) {
        banner->SetData(promotion_->BannerUrl, promotion_->Destination, promotion_->Id);
    } else if (auto* videos = cell.Owner().Get<SongVideoScrollview>()) {
        videos->InitData(*data_->FindModel(E_DISCOVERY::NEW_SONGS), videos_, onClickSongVideo);
    } else if (auto* today = cell.Owner().Get<FY_SOTDScrollView>()) {
        today->InitData(*data_->FindModel(E_DISCOVERY::SOTD), songsOfTheDay_);
    } else if (auto* albums = cell.Owner().Get<FY_AlbumScrollview>()) {
        albums->onSeeAll = onSeeAllAlbums;
        albums->InitData(*data_->FindModel(E_DISCOVERY::ALBUM), albums_, onClickAlbumItem);
    }
    return &cell;
}

}  // namespace game
