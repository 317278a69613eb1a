#include "game/home/list/UGUI_Home.h"

#include "engine/time/UntilSteady.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/list/VirtualList.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/config/features/SongFeatures.h"
#include "game/home/list/HomeListSignals.h"
#include "game/home/list/HomeRows.h"
#include "game/home/list/ScrollViewTabHome.h"
#include "game/home/promotion/SongBannerPromotion.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/utilities/Contains.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/entry/RaceCards.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/result/AfterPlay.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/daily/SOTDService.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/filters/SongFilterStrategies.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

namespace {

constexpr const char* kAll = HomeRowSources::kAll;

// Home is built anew after each play; whoever comes back finds the list where it was.
struct ListPlace {
    std::string tab = kAll;
    engine::Vec2 scroll{0};
};
engine::PerRun<ListPlace> place;

template <class Test>
int IndexWhere(const CellList& rows, Test test) {
    const auto found =
        std::ranges::find_if(rows, [&](const CellPtr& row) { return SongOf(row) && test(*SongOf(row)); });
    return found == rows.end() ? -1 : static_cast<int>(found - rows.begin());
}

bool IsSotd(const ConfigSongDataItem& song) {
    return !song.zrmID.empty() && GlobalService::Instance().IsSongOfTheDay(song.zrmID, song.id);
}

bool OffersSongPack() {
    PlayerDataService& player = PlayerDataService::Instance();
    return Singleton::FeatureConfig().SongPackReward.IsEnabled() && player.IsUserInOfferSongPackReward() &&
           player.GetAmountSongPackReward() > 0;
}

// None while the race stands among the event banners.
TypeCell RaceCardIn(Container* scope) {
    if (Singleton::FeatureConfig().SongRace.Config().EnableEventBanner) return TypeCell::Empty;
    return RaceCardKind(scope ? scope->TryResolve<ISongRaceManager>() : nullptr);
}

// Whether the list has that card of the race, and no other.
bool HasRaceCard(const CellList& rows, TypeCell wanted) {
    const auto has = [&](TypeCell kind) { return std::ranges::count(rows, kind, &BaseCellData::Type) > 0; };
    return has(TypeCell::SongRaceBanner) == (wanted == TypeCell::SongRaceBanner) &&
           has(TypeCell::SongRaceProgressBanner) == (wanted == TypeCell::SongRaceProgressBanner);
}

}  // namespace

std::string& UGUI_Home::selectedSongTab() { return place->tab; }

bool UGUI_Home::AreTabsHidden() {
    const auto& feature = Singleton::FeatureConfig().DynamicCategoryTab;
    return feature.IsEnabled() && feature.Config().HideCategoryBar;
}

// ---------------------------------------------------------------- life
void UGUI_Home::Construct(Container& resolver, SignalBus* signalBus) {
    _resolver = &resolver;
    _signalBus = signalBus;
}

void UGUI_Home::OnCreated() {
    if (_resolver) strategies_ = _resolver->ResolveAll<ISongFilterStrategy>();
    std::erase_if(strategies_, [](const ISongFilterStrategy* strategy) { return strategy->Key().empty(); });
    std::ranges::stable_sort(strategies_, {}, &ISongFilterStrategy::Order);
    for (const MessageBusType type : {MessageBusType::SongListChanged, MessageBusType::PlayerDataSyncFinished})
        always_.Add(type, {this, &UGUI_Home::OnSongListChanged});
    always_.Add(MessageBusType::ISAdHasReward, {*this, [this](const Message&) { RefreshSongList(); }});
    EventService::Instance().OnEventChanged += {this, &UGUI_Home::Rebuild};
    always_.Add(MessageBusType::SwitchGameMode, {*this, [this](const Message&) { Rebuild(); }});
    always_.Add(MessageBusType::UnlockNewSong, {this, &UGUI_Home::OnSongWon});
    const auto renew = [this](const auto&) { RenewSongOfTheDay(); };
    TimeManager::Instance().OnNewDay += {*this, renew};
    if (SOTDService* today = _resolver ? _resolver->TryResolve<SOTDService>() : nullptr)
        today->OnSetSOTD += {*this, renew};
    if (_resolver && _signalBus) {
        AddRaceCards(*songListScrollerController, *_resolver);
        _signalBus->Subscribe<SongRaceStartEvent>({*this, [this](const auto&) {  // its card is the first one now
                                                       if (isInit)
                                                           songListScrollerController->ScrollRect().ScrollTo(
                                                               engine::Vec2(0));
                                                   }});
        _signalBus->Subscribe<SongRaceRefreshSongListEvent>({*this, [this](const auto&) { Rebuild(); }});
        _signalBus->Subscribe<SongRaceCoolDownCompleteEvent>({*this, [this](const auto&) { Rebuild(); }});
    }
}

void UGUI_Home::OnEnabled() {
    if (_signalBus) {
        signals_.Add(_signalBus->Subscribe<OnClickSongCardSignal>({this, &UGUI_Home::OnClickSongCard}))
            .Add(_signalBus->Subscribe<SongUnlockSignal>({this, &UGUI_Home::OnSongUnlock}))
            .Add(_signalBus->Subscribe<SongResultCardOnAnimationComplete>(
                {*this, [this](const auto&) { isResultSeen_ = true; }}))
            .Add(_signalBus->Subscribe<ScrollToSongCardAnimSignal>({this, &UGUI_Home::OnScrollToSong}));
    }
    Start(FollowNetwork());
    if (!isInit) return;  // the scroller below it is enabled later: its first frame builds the list
    if (std::exchange(isStale_, false) || !HasRaceCard(mSongDataItem, RaceCardIn(_resolver))) InitSongDataItem();
    RefreshSongList();
    if (isOpenedByPlayer_) PlayOpenCard();  // the one that opened by itself is accompanied by the menu's music
}

void UGUI_Home::OnFirstFrame() {
    const bool hasResult = HasResultForHome();  // until its card is there
    if (!songListScrollerController) songListScrollerController = Owner().GetBelow<ScrollerController>();
    songListScrollerController->keepsSong = true;  // it plays on in the other tabs
    for (const auto& [type, info] : ownCells) songListScrollerController->AddCellView(type, info);
    if (IsScreenLow()) {
        for (const auto& [type, info] : cellsOfLowScreens) songListScrollerController->AddCellView(type, info);
    }
    songListScrollerController->OnCellBound += [](CellView& cell) {  // so that scripts and logs can tell them apart
        if (const SongPtr song = SongOf(cell.Data())) cell.Owner().name = song->songName;
    };
    SongBannerPromotion::songBannerId().clear();  // that play is over
    isInit = isListViewInited = true;
    if (scrollViewTab) InitTabs();
    HideCategoryBar();
    Rebuild();
    StartStep(KeepPlace(hasResult));
    PlayerDataService::Instance().PosHomeTab = engine::Vec2(0);
    if (const auto waiting = std::exchange(navigateData, std::nullopt)) Navigate(*waiting);
    if (dragHandler)
        engine::ColorTo(*dragHandler, {0, 0, 0, 0}, 1).From({1, 1, 1, 0.5f}).SetDelay(scrollHandlerFadeDelay);
}

void UGUI_Home::OnDisabled() { signals_.Dispose(); }

// The card of a result stands at the top. Who had scrolled down is led back when it has been seen, unless they scroll
// themselves meanwhile.
engine::Routine UGUI_Home::KeepPlace(bool hasResult) {
    constexpr float kToSee = 6;  // seconds: the card is read, and its notes fly into the jar
    const engine::Vec2 left = place->scroll;
    co_await engine::EndOfFrame();  // the header has found its height
    engine::ScrollView& view = songListScrollerController->ScrollRect();
    if (!hasResult) view.ScrollTo(glm::min(left, view.Room()));
    view.moved += {*this, [](engine::Vec2 scroll) { place->scroll = glm::max(scroll, engine::Vec2(0)); }};
    if (!hasResult || left == engine::Vec2(0)) co_return;

    co_await engine::Until([this] { return isResultSeen_; });
    co_await engine::UntilSteady(kToSee, &IsFreeOfPopups);
    if (place->scroll == left) view.GlideTo(glm::min(left, view.Room()), 0.5);
}

// ---------------------------------------------------------------- tabs
void UGUI_Home::InitTabs() {
    if (place->scroll == engine::Vec2(0)) place->tab.clear();  // who had scrolled down a tab comes back to it
    RefreshTabs();
    scrollViewTab->OnClickFilterItemCB = {this, &UGUI_Home::OnFilterChange};
}

// A tab may lose its last song while home is open. Who looks at it then is led to the first one.
void UGUI_Home::RefreshTabs() {
    const auto& songs = ConfigManager::Instance().configSongData();
    SongFilterContext context;
    context.ConfigSongData = songs;
    engine::OrderedMap<std::string, std::string> tabs;
    for (ISongFilterStrategy* strategy : strategies_) {
        if (strategy->HasTabWhenEmpty() || !strategy->GetSongConfigs(context).empty())
            tabs[strategy->Key()] = strategy->Key();
    }
    const std::string first = tabs.empty() || AreTabsHidden() ? kAll : tabs.begin()->first;
    for (const auto& [key, label] : songs->GetFilterSongTab()) tabs[key] = label;
    if (tabs == tabs_) return;
    tabs_ = tabs;
    if (!tabs.Has(place->tab)) *place = {first};
    scrollViewTab->Init(tabs);
    scrollViewTab->SetTabActiveByName(selectedSongTab());
}

void UGUI_Home::HideCategoryBar() const {
    if (!scrollViewTab || !AreTabsHidden()) return;
    scrollViewTab->Owner().SetActive(false);
    if (searchButton) searchButton->SetActive(false);
    if (searchBar) searchBar->SetActive(true);
}

void UGUI_Home::OnFilterChange(const std::string& key) {
    selectedSongTab() = key;
    Rebuild();
    songListScrollerController->ScrollRect().ScrollTo(engine::Vec2(0));
    if (_signalBus) _signalBus->Fire(HomeSongListFilterSignal{key});
}

// ---------------------------------------------------------------- rows
ISongFilterStrategy* UGUI_Home::StrategyOf(const std::string& key) const {
    const auto found = std::ranges::find(strategies_, key, &ISongFilterStrategy::Key);
    return found == strategies_.end() ? nullptr : *found;
}

SongList UGUI_Home::SongsOfTab() const {
    SongFilterContext context;
    if (ISongFilterStrategy* own = StrategyOf(selectedSongTab())) {
        context.ConfigSongData = ConfigManager::Instance().configSongData();
        return own->GetSongConfigs(context);
    }
    context.Key = selectedSongTab();
    ISongFilterStrategy* quickPlay =
        Singleton::FeatureConfig().QuickPlayButton.IsEnabled() ? StrategyOf(kAll) : nullptr;
    return quickPlay ? quickPlay->GetSongConfigs(context) : DefaultSongFilterStrategy().GetSongConfigs(context);
}

void UGUI_Home::AddSongOfTheDay(HomeRowSources& sources) const {
    const GlobalService& global = GlobalService::Instance();
    sources.songOfTheDayPosition = global.sotdPosition();
    if (DailySongChoiceService::IsAwaited()) {
        sources.songOfTheDay = std::make_shared<DataCellSong>(nullptr, TypeCell::SOTDBanner);
    } else if (const SongPtr song = global.IsSOTDExist() ? CatalogueSong(global.songOfTheDayID()->first) : nullptr) {
        sources.songOfTheDay = std::make_shared<DataCellSong>(song, TypeCell::SongSotd);
        sources.isSongOfTheDay = &IsSotd;
    }
}

// There is no room then for the song of the night below an event's banner, nor for all of its card.
bool UGUI_Home::IsScreenLow() const {
    constexpr float kRoomForBoth = 2100;
    return engine::RectBox::Need(engine::Canvas::Of(Owner())->Owner()).Height() < kRoomForBoth;
}

void UGUI_Home::InitSongDataItem() {
    SongUtilities::GiveSongsOfBoughtVersions();
    HomeRowSources sources{.tab = selectedSongTab(),
                           .songs = SongsOfTab(),
                           .songsOfOtherCountries = ConfigManager::Instance().listSongsofOtherCountry};
    ChooseNextSong(sources.songs);
    AddSongOfTheDay(sources);
    sources.offersSongPack = OffersSongPack();
    sources.promotions = SongBannerPromotion::Offered();
    sources.hasEventBanner = EventService::Instance().HasBannerEventActive();
    sources.isScreenLow = IsScreenLow();
    mSongDataItem = BuildHomeRows(sources);
    PlaceSongRaceBanner(mSongDataItem, RaceCardIn(_resolver));
    std::erase_if(mSongDataItem,
                  [this](const CellPtr& row) { return !songListScrollerController->GetCellInfo(row->Type); });
}

void UGUI_Home::Rebuild() {
    if (!isInit) return;
    isStale_ = !Active();
    if (isStale_) return;
    InitSongDataItem();
    RefreshSongList();
}

void UGUI_Home::RefreshSongList() {
    if (!isInit || !Active()) return;
    if (isOpenedByPlayer_ && IndexOfSong(mSongDataItem, _currentExpandedIdSong) < 0) NoteOpenCard(-1, false);
    for (const CellPtr& row : mSongDataItem) {
        if (const SongPtr song = SongOf(row))
            static_cast<DataCellSong&>(*row).IsExpanded = IsCurrentSongExpanded(song->id);
    }
    songListScrollerController->SetData(mSongDataItem, true);
    FireQuickPlaySong();
    if (!DailySongChoiceService::IsAwaited() && !std::exchange(_hasExpandedOnce, true)) Start(ExpandSongOfTheDay());
}

void UGUI_Home::ChooseNextSong(const SongList& songs) { nextSong_ = FirstInReach(InPlayOrder(songs)); }

// In a tunnel another song has its turn, unless this one is on the phone.
engine::Routine UGUI_Home::FollowNetwork() {
    for (;;) {
        co_await engine::Until([was = DeviceUtils::HasInternet()] { return DeviceUtils::HasInternet() != was; });
        if (!isInit) continue;
        ChooseNextSong(SongsOfTab());
        FireQuickPlaySong();
    }
}

// The card that opens by itself is no choice of the player's.
void UGUI_Home::FireQuickPlaySong() const {
    const bool isChosen = isOpenedByPlayer_ && IndexOfSong(mSongDataItem, _currentExpandedIdSong) >= 0 &&
                          Singleton::FeatureConfig().QuickPlayButton.Config().PlayCurrentlyPreviewingSong;
    if (_signalBus)
        _signalBus->Fire(QuickPlaySongChangeSignal{DailySongChoiceService::IsAwaited() ? nullptr : nextSong_,
                                                   isChosen ? _currentExpandedIdSong : -1});
}

engine::Routine UGUI_Home::ExpandSongOfTheDay() {
    co_await engine::Seconds(1);
    if (_currentExpandedIdSong != -1) co_return;  // the player was quicker
    songListScrollerController->ExpandByIndex(std::max(IndexWhere(mSongDataItem, &IsSotd), 0));
    if (const int open = songListScrollerController->ExpandedIndex(); open >= 0 && SongOf(mSongDataItem[open])) {
        NoteOpenCard(SongOf(mSongDataItem[open])->id, false);
    }
}

void UGUI_Home::NoteOpenCard(int songId, bool isChosen) {
    const SongPtr song = CatalogueSong(songId);
    _currentExpandedIdSong = songId;
    isOpenedByPlayer_ = isChosen;
    isSongOfTheDayOpen_ = song && IsSotd(*song);
}

void UGUI_Home::PlayOpenCard() const {
    const SongPtr song = CatalogueSong(_currentExpandedIdSong);
    PlaySongPreviewManager::Instance().PlayUnasked(song, songListScrollerController->WhileOpen(song));
}

// ---------------------------------------------------------------- what it is told
void UGUI_Home::Navigate(const NavigateData& data) {
    if (data.paths.size() != 2 || data.paths[0] != "SONG_LIST") data.Answer(false);
    else if (isListViewInited) data.Answer(GetIndexByZrmID(data.paths[1]) >= 0);
    else navigateData = data;
}

int UGUI_Home::GetIndexByZrmID(const std::string& zrmId) const {
    return zrmId.empty()
               ? -1
               : IndexWhere(mSongDataItem, [&](const ConfigSongDataItem& song) { return song.zrmID == zrmId; });
}

void UGUI_Home::ForgetFilteredSongs() const {
    if (_resolver) std::ranges::for_each(_resolver->ResolveAll<ISongFilterCache>(), &ISongFilterCache::ClearCache);
}

void UGUI_Home::OnSongListChanged(const Message&) {
    ForgetFilteredSongs();
    if (isInit && scrollViewTab) RefreshTabs();
    Rebuild();
}

// A card that the player sees, and may have bought the song on, stays where it is. An offer's banner goes with the last
// song that it could give.
void UGUI_Home::OnSongWon(const Message& message) {
    const auto isWon = [id = message.data.Or<std::string>("")](const ConfigSongDataItem& song) {
        return song.GetCorrectSongId() == id;
    };
    const int index = IndexWhere(mSongDataItem, isWon);
    ForgetFilteredSongs();
    const auto has = [this](TypeCell row) { return Contains(mSongDataItem, row, &BaseCellData::Type); };
    const bool isOfferOver = (has(TypeCell::SongPackRewardBanner) && !OffersSongPack()) ||
                             (has(TypeCell::SOTDBanner) && !DailySongChoiceService::IsAwaited());
    if (isOfferOver || index < 0 || !songListScrollerController->CellAt(index)) return Rebuild();
    ChooseNextSong(SongsOfTab());
    FireQuickPlaySong();
}

// If the card of the old song of the day was open, that of the new one opens.
void UGUI_Home::RenewSongOfTheDay() {
    if (isSongOfTheDayOpen_)
        NoteOpenCard(GlobalService::Instance().songOfTheDayID().value_or(SongIds(-1, "")).first, false);
    OnSongListChanged({});
}

void UGUI_Home::OnClickSongCard(const OnClickSongCardSignal& signal) {
    if (signal.List != songListScrollerController.Get()) return;  // a card of another list, or of a popup
    NoteOpenCard(signal.IsExpanded ? signal.SongId : -1, signal.IsExpanded);
    FireQuickPlaySong();
}

void UGUI_Home::OnSongUnlock(const SongUnlockSignal& signal) {
    const int index = IndexWhere(
        mSongDataItem, [&](const ConfigSongDataItem& song) { return song.GetCorrectSongId() == signal.SongId; });
    if (auto* card = index < 0 ? nullptr : dynamic_cast<SongCardUGUI*>(songListScrollerController->CellAt(index)))
        card->RefreshItemView();
}

bool UGUI_Home::ScrollToSong(const ScrollToSongCardAnimSignal& signal) {
    const bool isListed = songListScrollerController->ScrollToSong(signal);
    if (!isListed) return false;
    NoteOpenCard(signal.SongId, true);
    PlayOpenCard();
    return true;
}

void UGUI_Home::OnScrollToSong(const ScrollToSongCardAnimSignal& signal) {
    if (isInit && ScrollToSong(signal)) return;
    if (isInit && selectedSongTab() != kAll && scrollViewTab) StartStep(ScrollOnAllTab(signal));
    else if (signal.OnNotFound) signal.OnNotFound();
}

engine::Routine UGUI_Home::ScrollOnAllTab(ScrollToSongCardAnimSignal signal) {
    if (const auto onStart = std::exchange(signal.OnStart, nullptr)) onStart();
    scrollViewTab->OnClickFilterItemNameManual(kAll);
    co_await engine::NextFrame();
    co_await engine::Seconds(0.25);
    if (!(Active() && ScrollToSong(signal)) && signal.OnNotFound) signal.OnNotFound();
}

}  // namespace game
