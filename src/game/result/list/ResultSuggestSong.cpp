// Which songs a result suggests, and which of them the Next button plays.
#include "game/result/list/ResultSuggestSong.h"

#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/list/UGUI_Home.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/utilities/Contains.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/entry/RaceCards.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/session/loading/SongFile.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/daily/SOTDService.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/Stars.h"
#include "game/songs/loading/SongManager.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/zrm/KwdConfig.h"

namespace game {

using namespace engine;

namespace {

bool IsTutorialPending() {
    return !GlobalService::Instance().cacheIsTutorialDone || !PlayerDataService::Instance().IsTutorialDone();
}

// The tutorial's result gives one of its songs away.
bool AreSongsFree() {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    return flow && flow->freeRecmd && !GlobalService::Instance().cacheIsTutorialDone &&
           Singleton::FeatureConfig().FreeSongTutorial.IsEnabled();
}

SongList SongsOf(const CellList& rows) {
    SongList songs;
    for (const CellPtr& row : rows) {
        if (SongPtr song = SongOf(row)) songs.push_back(std::move(song));
    }
    return songs;
}

void InsertAt(CellList& rows, int index, const CellList& more) {
    rows.insert(rows.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(rows)), more.begin(), more.end());
}

void Cut(CellList& rows, std::size_t limit) { rows.resize(std::min(rows.size(), limit)); }

// Today's song, or the banner that asks the player to choose it, goes second.
void HandleSotdSuggestion(CellList& rows, const SongList& total) {
    const GlobalService& session = GlobalService::Instance();
    SongPtr song;
    if (session.UseDailyChooseSong()) {
        const auto chosen = session.songOfTheDayID();
        if (!PlayerDataService::Instance().GetPlayerData().GetPlayerSongData(chosen->first, chosen->second))
            song = CatalogueSong(chosen->first);
    } else if (DailySongChoiceService::IsAwaited()) {
        InsertAt(rows, 1, {std::make_shared<DataCellSong>(nullptr, TypeCell::SOTDBanner)});
    } else {
        song = suggestions::SongOfTheDay(SongsOf(rows), total);
    }
    if (song) InsertAt(rows, 1, SongRowsOf({song}, TypeCell::SongSotd));
}

void AddPromoteSong(CellList& rows, int position) {
    const SongList promoted = suggestions::Promoted();
    if (promoted.empty()) return;
    std::erase_if(rows, [&](const CellPtr& row) { return SongOf(row) && ContainsSong(promoted, *SongOf(row)); });
    InsertAt(rows, position, SongRowsOf(promoted));
    if (!ResultSuggestSong::IsSupportLongScroll()) Cut(rows, suggestions::kCount);
}

void RemoveDuplicates(CellList& rows) {
    std::set<std::string> seen;
    std::erase_if(rows, [&](const CellPtr& row) {
        return !seen.insert(SongOf(row) ? SongOf(row)->GetCorrectSongId() : "").second;
    });
}

// Cards have another rule (PlayRoad): there only some songs open for a video, and the others are sold or come in a
// pack. The Next button has a video for all of these. It plays a song that waits for a level, or has all its crowns,
// without.
bool DoesNextNeedVideo(const ConfigSongDataItem& song) {
    if (song.levelUnlock >= 0 || static_cast<UnlockKind>(song.levelUnlock) == UnlockKind::RewardedVideo) return false;
    const auto record = PlayerDataService::Instance().GetSongData(&song);
    return !SongCardUGUI::CheckSongUnlock(song) && (!record || record->crown < kStars);
}

}  // namespace

void ResultSuggestSong::Construct(Container& resolver, SignalBus& signalBus, IResultSongListController* controller) {
    resolver_ = &resolver;
    signalBus_ = &signalBus;
    controller_ = controller;
}

void ResultSuggestSong::OnCreated() {
    for (const auto& [kind, info] : ownCells) songListScrollerController->AddCellView(kind, info);
    songListScrollerController->OnCellBound += {this, &ResultSuggestSong::OnCellBound};
    songListScrollerController->ScrollRect().moved += {this, &ResultSuggestSong::ScrollRect_OnValueChange};
    const auto renew = [this](const auto&) {
        if (isInit_ && Active()) InitList();
    };
    TimeManager::Instance().OnNewDay += {*this, renew};
    if (auto* songOfTheDay = resolver_->TryResolve<SOTDService>()) songOfTheDay->OnSetSOTD += {*this, renew};
    AddRaceCards(*songListScrollerController, *resolver_);
    const auto rebuild = [this](const auto&) {
        if (isInit_) InitList();
    };
    signalBus_->Subscribe<SongRaceStartEvent>({*this, rebuild});
    signalBus_->Subscribe<SongRaceRefreshSongListEvent>({*this, rebuild});
}

void ResultSuggestSong::OnEnabled() {
    using Self = ResultSuggestSong;
    Start(FollowNetwork());
    signals_.Add(signalBus_->Subscribe<SongUnlockSignal>({this, &Self::OnSongUnlock}))
        .Add(signalBus_->Subscribe<OnClickSongCardSignal>({this, &Self::OnClickSongCard}))
        .Add(signalBus_->Subscribe<ScrollToSongCardAnimSignal>({this, &Self::OnScrollToSongCard}));
    const MessageBus::Handler redraw(*this, [this](const Message&) {
        if (isInit_) songListScrollerController->SetData(rows_, false);
    });
    messages_.Add(MessageBusType::UnlockNewSong, {this, &Self::OnSongWon});
    messages_.Add(MessageBusType::ISAdHasReward, redraw);
    messages_.Add(MessageBusType::UnlockSongPackReward, redraw);
}

void ResultSuggestSong::OnDisabled() {
    signals_.Dispose();
    messages_.Clear();
}

// --- the build

bool ResultSuggestSong::IsSupportLongScroll() {
    const KwdConfig& service = ABTestManager::ABTestKwd();
    return service.enable && service.useLongRecommendList &&
           GlobalService::GetSongStartTotal(false) >= service.minSongStartForRecommend;
}

void ResultSuggestSong::StartInit() {
    if (isInit_ || std::exchange(pendingLoadMore_, true)) return;
    if (imgWaiting) imgWaiting->SetActive(true);
    MessageBus::Announce({MessageBusType::ResultSuggestSongStartInit, {}});
    InitList();
}

void ResultSuggestSong::InitList() {
    build_.End();
    build_ = StartStep(CollectListSongSuggestion());
}

Routine ResultSuggestSong::CollectListSongSuggestion() {
    constexpr double kSettle = 0.5;  // seconds
    co_await EndOfFrame();           // by then the top group has its final height
    ChooseSongs();
    if (Singleton::FeatureConfig().WaitForSongListOTA.IsEnabled() && DeviceUtils::HasInternet()) {
        co_await FetchSongList();  // the Next button has a song already
        ChooseSongs();
    }
    InitSongRaceBanner();
    if (IsTutorialPending()) AddTutorialCell();
    RefreshSongData();
    if (imgWaiting) imgWaiting->SetActive(false);
    if (pendingLoadMore_) co_await Seconds(kSettle);
    pendingLoadMore_ = false;
    if (!GlobalService::Instance().UseDailyChooseSong()) co_await AutoExpand();
}

void ResultSuggestSong::ChooseSongs() {
    rows_ = SuggestedRows();
    SetupFirstSong(GetFirstSongInSuggestList());
}

// When it takes too long, the songs that are there will do.
Routine ResultSuggestSong::FetchSongList() {
    constexpr double kPatience = 10;  // seconds
    LogV2::Log("[ResultSuggestSong] FetchSongList START");
    const Task<bool> loading = SongManager::LoadMainSongList();
    const double until = TheClock().Real() + kPatience;
    co_await Until([&] { return loading.Done() || TheClock().Real() >= until; });
    LogV2::Log("[ResultSuggestSong] FetchSongList END");
}

CellList ResultSuggestSong::SuggestedRows() {
    const bool isLong = IsSupportLongScroll();
    isListOfHome_ = false;
    isListOfScope_ = controller_ && controller_->CanGetSongList();
    std::size_t limit = isLong ? suggestions::kUnlimited : suggestions::kCount;
    CellList rows;
    if (isListOfScope_) {
        // The controller may put something above its songs. The top group becomes lower by as much, so that the first
        // song is still seen whole.
        const float above = headerPrefab ? headerPrefab->Height() : 0;
        controller_->SetResultSongContainer(*this);
        if (headerPrefab)
            _topGroupRect->SetSizeDelta(_topGroupRect->SizeDelta() - engine::Vec2(0, headerPrefab->Height() - above));
        rows = SongRowsOf(controller_->GetSongList());
        limit = rows.size();
    } else if (const SongList listed = suggestions::OfHomeTab(UGUI_Home::selectedSongTab()); !listed.empty()) {
        isListOfHome_ = true;
        rows = SongRowsOf(listed);
        for (const CellPtr& row : rows) {
            const SongPtr song = SongOf(row);
            if (GlobalService::Instance().IsSongOfTheDay(song->zrmID, song->id)) row->Type = TypeCell::SongSotd;
        }
    } else {
        const SongList total = suggestions::TotalList(UGUI_Home::selectedSongTab());
        // The recommendations of the content service come first.
        if (isLong) rows = SongRowsOf(GlobalService::Instance().brevantRecommends);
        std::ranges::copy(SongRowsOf(suggestions::Collect(total, limit, AreSongsFree())), std::back_inserter(rows));
        if (!IsTutorialPending()) HandleSotdSuggestion(rows, total);
    }
    if (!isLong)
        std::ranges::copy(SongRowsOf(suggestions::FillUp(SongsOf(rows), rows.size())), std::back_inserter(rows));
    if (const auto [isOn, promotion] = Singleton::FeatureConfig().SongPromotion.FetchConfigs(); isOn) {
        AddPromoteSong(rows, promotion.Position);
    }
    RemoveDuplicates(rows);
    Cut(rows, limit);
    return rows;
}

// --- the first song

bool ResultSuggestSong::CanBeNext(const SongPtr& song) const {
    return song && (!isListOfScope_ || controller_->CanBeNext(*song));
}

SongPtr ResultSuggestSong::GetFirstSongInSuggestList() const {
    SongList songs = SongsOf(rows_);
    std::erase_if(songs, [this](const SongPtr& song) { return !CanBeNext(song); });
    if (isListOfHome_) songs = InPlayOrder(songs);
    else if (!isListOfScope_)  // once all were played, each has its turn
        std::ranges::stable_sort(songs, {}, [plays = LastPlays()](const SongPtr& song) { return plays.Of(*song); });
    return FirstInReach(songs);
}

// The Next button must not lead to a song that a tunnel has put out of reach.
Routine ResultSuggestSong::FollowNetwork() {
    for (;;) {
        co_await Until([was = DeviceUtils::HasInternet()] { return DeviceUtils::HasInternet() != was; });
        if (firstSong_ && !SongFile::AreBothInReach(*firstSong_)) SetupFirstSong(GetFirstSongInSuggestList());
    }
}

std::pair<SongPtr, GAME_PLAY_MODE> ResultSuggestSong::GetFirstSongWithPlayMode() const {
    return {firstSong_, isListOfScope_ ? controller_->GetGamePlayMode() : GAME_PLAY_MODE::NORMAL};
}

SongPtr ResultSuggestSong::GetSongById(int id) const {
    for (const SongPtr& song : SongsOf(rows_)) {
        if (song->id == id) return song;
        if (!song->HasSubSongs()) continue;
        for (const SongPtr& version : *song->SubSongs) {
            if (version->id == id) return version;
        }
    }
    return nullptr;
}

void ResultSuggestSong::SetupFirstSong(SongPtr song) {
    if (firstSong_) firstSong_->highlight = false;
    firstSong_ = std::move(song);
    if (firstSong_) {
        firstSong_->highlight = true;
        MessageBus::Announce({MessageBusType::HighlightSongCard, firstSong_});
    }
    const bool needsVideo = firstSong_ && DoesNextNeedVideo(*firstSong_);
    MessageBus::Announce(
        {MessageBusType::ResultSongSuggestion, needsVideo ? NextButtonVS::NormalNextAds : NextButtonVS::NormalNext});
}

void ResultSuggestSong::OnClickSongCard(const OnClickSongCardSignal& signal) {
    if (signal.List != songListScrollerController.Get()) return;  // a card of another list, or of a popup
    const SongPtr opened = signal.IsExpanded ? GetSongById(signal.SongId) : nullptr;
    SetupFirstSong(CanBeNext(opened) ? opened : GetFirstSongInSuggestList());
}

// The won song is the next one to play. If the player sees its card, and may have bought it there, the card stays in
// its place. With the last song goes the banner that offers one.
void ResultSuggestSong::OnSongWon(const Message& message) {
    if (!isInit_) return;
    if (Contains(rows_, TypeCell::SOTDBanner, &BaseCellData::Type) && !DailySongChoiceService::IsAwaited())
        return InitList();
    const auto id = message.data.Or<std::string>("");
    for (int row = 0; row < std::ssize(rows_); ++row) {
        const SongPtr song = SongOf(rows_[static_cast<std::size_t>(row)]);
        if (song && song->GetCorrectSongId() == id && CanBeNext(song) && songListScrollerController->CellAt(row))
            return SetupFirstSong(song);
    }
    InitList();
}

void ResultSuggestSong::OnSongUnlock(const SongUnlockSignal& signal) {
    if (firstSong_ && signal.SongId == firstSong_->GetCorrectSongId()) SetupFirstSong(firstSong_);
}

}  // namespace game
