#include "game/songlists/daily/DailySongChoiceService.h"

#include "engine/base/PerRun.h"
#include "engine/base/math/Random.h"
#include "engine/time/UntilSteady.h"
#include "game/ads/InterstitialBreakPopup.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/app/SceneManager.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/screens/Scenes.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/player/GlobalService.h"
#include "game/player/TimeManager.h"
#include "game/result/AfterPlay.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/songlists/Catalogue.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTypes.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/views/PopupID.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* kFile = "DailySongChoice";
constexpr const char* kShowEvent = "ss_daily_song_popup_show";
constexpr const char* kClickEvent = "ss_daily_song_popup_click";

using Ids = std::vector<int>;

bool Has(const Ids& ids, int id) { return std::ranges::find(ids, id) != ids.end(); }
std::string TriggerType(bool isAuto) { return isAuto ? "auto" : "manual"; }
DateTime EndOfToday() { return TimeManager::Instance().GetEndOfDay().As(DateKind::None); }

// Where harder versions are songs of their own, none is offered beside its song.
Ids OfferableIds() {
    const SongList locked = LockedSongs();
    std::set<std::string> versions;
    for (const SongPtr& song : locked) versions.insert(song->SubSongIDs().begin(), song->SubSongIDs().end());
    Ids ids;
    for (const SongPtr& song : locked) {
        if (!versions.contains(song->IdToString())) ids.push_back(song->id);
    }
    return ids;
}

// Fills `selected` up to `count` with ids drawn from `from`.
void DrawInto(Ids& selected, std::size_t count, Ids from, const Ids& exception) {
    TheRandom().Shuffle(from);
    for (const int id : from) {
        if (selected.size() < count && !Has(exception, id) && !Has(selected, id)) selected.push_back(id);
    }
}

// Prefers the front of the list: the first 20 songs, then the first 30, and so on.
Ids RandomSongIds(const Ids& exception, const Ids& available, std::size_t count) {
    Ids selected;
    for (std::ptrdiff_t window = 20; selected.size() < count && std::ssize(available) >= window; window += 10) {
        DrawInto(selected, count, {available.begin(), available.begin() + window}, exception);
    }
    return selected;
}

}  // namespace

void DailySongChoiceAnalytic::InitAnalytic() {
    MyFireBaseAnalytic::Instance().Whitelist.insert({kShowEvent, kClickEvent});
}

void DailySongChoiceAnalytic::LogPopupShow(int songCount, bool isAuto) {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(kShowEvent,
                                                    {{"song_count", songCount}, {"trigger_type", TriggerType(isAuto)}});
}

void DailySongChoiceAnalytic::LogPopupClose(bool isAuto) {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(kClickEvent,
                                                    {{"action", "close"}, {"trigger_type", TriggerType(isAuto)}});
}

void DailySongChoiceAnalytic::LogSongSelected(int songId, const std::string& songName, bool isAuto) {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(
        kClickEvent,
        {{"action", "play"}, {"song_id", songId}, {"song_name", songName}, {"trigger_type", TriggerType(isAuto)}});
}

// ---------------------------------------------------------------- life

void DailySongInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    builder.RegisterEntryPoint<DailySongChoiceService>().AsSelf().As<IDailySongChoiceService>();
}

void DailySongChoiceService::Start() {
    constexpr int kAfterGifts = 1500;
    afterSong_ = std::make_shared<TaskUIProgress>(kAfterGifts, "DailySongChoice", [this] { return OfferAfterSong(); });
    RuntimeData::Instance().OpenResultScreenProgress.AddUIProgress(afterSong_);
    StartAsync(life_.Token());
}

Task<> DailySongChoiceService::StartAsync(CancelToken) {
    Listen(MessageBusType::OnSceneLoaded, {this, &DailySongChoiceService::OnSceneLoaded});
    co_await Until([] { return !CatalogueSongs().empty(); });
    model_.EndOfDay = EndOfToday();
    if (const auto saved = GenericSaveLoad::LoadSavedObject<DailySongChoiceModel>(kFile)) model_ = *saved;
    if (MendKeptDate(model_.EndOfDay, TimeManager::Instance().GameTime(), TimeSpan::FromDays(1)))
        model_.EndOfDay = EndOfToday();
    TimeManager& clock = TimeManager::Instance();
    Listen(clock, clock.OnNewDay, {this, &DailySongChoiceService::OnNewDay});
    if (IsExpired()) {
        model_.SuggestedSongIDs.clear();
        ResetChoiceInternal();
    }
    isInitialized_ = true;
    co_await Until([] { return MyFireBaseAnalytic::Instance().init; });
    DailySongChoiceAnalytic::InitAnalytic();
}

void DailySongChoiceService::Dispose() {
    life_.Cancel();
    RuntimeData::Instance().OpenResultScreenProgress.RemoveUIProgress(afterSong_);
    StopListening();
}

void DailySongChoiceService::Save() const { GenericSaveLoad::SaveObjectToFile(model_, kFile); }
bool DailySongChoiceService::IsExpired() const { return model_.EndOfDay <= TimeManager::Instance().GameTime(); }

void DailySongChoiceService::OnNewDay(DateTime) {
    if (!IsExpired()) return;  // only the phone's calendar was turned
    ResetChoiceInternal();
    RefreshSuggestedSongs();
}

// ---------------------------------------------------------------- the choice

bool DailySongChoiceService::IsAwaited() {
    const GlobalService& session = GlobalService::Instance();
    return session.EnableDailySongChoice() && !session.UseDailyChooseSong() && !LockedSongs().empty();
}

void DailySongChoiceService::Offer() {
    SV_Root::Instance().LoadPopup(PopupID::SongOfTheDayPopup, DailySongChoiceContext{this, false});
}

bool DailySongChoiceService::HasSelectedSongToday() const {
    return model_.SelectedSongID && !IsExpired() && CatalogueSong(*model_.SelectedSongID);
}

std::optional<SongIds> DailySongChoiceService::GetSOTD() const {
    if (!HasSelectedSongToday()) return {};
    return SongIds{*model_.SelectedSongID, model_.SelectedSongZrmID};
}

bool DailySongChoiceService::IsSongOfTheDay(int id, std::string_view) const {
    return model_.SelectedSongID == id && HasSelectedSongToday();
}

void DailySongChoiceService::SelectSong(int songId) {
    const SongPtr song = CatalogueSong(songId);
    if (!song) return;
    model_.SelectedSongID = songId;
    model_.SelectedSongZrmID = song->zrmID;
    model_.EndOfDay = EndOfToday();
    model_.SkipCount = 0;
    Save();
    OnSongSelected(songId, song->zrmID);
}

void DailySongChoiceService::SkipSong() {
    ++model_.SkipCount;
    Save();
    OnSongSkipped();
}

void DailySongChoiceService::SetSOTDPlayed() {
    model_.isPlayedToday = true;
    Save();
}

void DailySongChoiceService::ResetChoiceInternal() {
    model_.SelectedSongID.reset();
    model_.SelectedSongZrmID.clear();
    model_.SkipCount = 0;
    Save();
}

// ---------------------------------------------------------------- the offer

void DailySongChoiceService::RefreshSuggestedSongs(const Ids& includeId, const Ids& exception) {
    model_.SuggestedSongIDs.clear();
    model_.isPlayedToday = false;
    const Ids locked = OfferableIds();
    if (locked.empty()) return Save();

    Ids candidates = locked;
    std::erase_if(candidates, [this](int id) { return Has(model_.ShownSongHistory, id); });
    if (candidates.empty()) {
        model_.ShownSongHistory.clear();
        candidates = locked;
    }
    Ids selected = RandomSongIds(exception, candidates, SUGGESTED_COUNT);
    for (const int id : includeId) {
        if (Has(candidates, id) && !Has(selected, id)) selected.push_back(id);
    }
    DrawInto(selected, SUGGESTED_COUNT, candidates, {});

    model_.SuggestedSongIDs = selected;
    model_.ShownSongHistory.insert(model_.ShownSongHistory.end(), selected.begin(), selected.end());
    model_.EndOfDay = EndOfToday();
    model_.SkipCount = 0;
    Save();
    OnSuggestedSongsRefreshed(selected);
}

CellList DailySongChoiceService::GetSuggestedSongs() {
    if (!isInitialized_) return {};
    Ids stillLocked, stale;
    for (const int id : model_.SuggestedSongIDs) {
        const SongPtr song = CatalogueSong(id);
        (song && !SongUtilities::IsSongUnlock(*song) ? stillLocked : stale).push_back(id);
    }
    if (stillLocked.empty() || !stale.empty()) RefreshSuggestedSongs(stillLocked, stale);

    SongList offer;
    for (const int id : model_.SuggestedSongIDs) {
        offer.push_back(CatalogueSong(id)->Clone());
        offer.back()->levelUnlock = 0;
        offer.back()->SetTypes_S(SongTypes::SOTD_POPUP);
    }
    return SongRowsOf(offer);
}

// ---------------------------------------------------------------- the popup that opens by itself

bool& DailySongChoiceService::HasShownSotdPopup() {
    static const PerRun<bool> hasShown;
    return *hasShown;
}

bool DailySongChoiceService::IsPopupDue() {
    return !HasShownSotdPopup() && GlobalService::CountSongStart() > 1 && IsAwaited();
}

void DailySongChoiceService::OnSceneLoaded(const Message& message) {
    const bool isHome = message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3;
    if (isHome && !HasResultForHome() && IsPopupDue()) ShowSOTDPopupAsync(life_.Token());
}

// After a song it comes when all that was won has been told.
Task<bool> DailySongChoiceService::OfferAfterSong() {
    if (!isInitialized_ || !IsPopupDue()) co_return true;
    co_await ShowPopupAndWait(PopupID::SongOfTheDayPopup, DailySongChoiceContext{this, true});
    co_return !IsSongStarting();
}

Task<> DailySongChoiceService::ShowSOTDPopupAsync(CancelToken) {
    if (SceneManager::Instance().BeforeScene != Scenes::SplashScreen) co_await Seconds(2);
    co_await Until([this] { return isInitialized_ && !InterstitialBreakHandler::Instance().isShow; });
    // Until home is calm, or left for a song or a small game: then it asks again when the player comes back.
    co_await UntilSteady(1, [] { return QuietScreen::IsHome() || !QuietScreen::IsThere(); });
    if (IsPopupDue() && QuietScreen::IsThere())
        SV_Root::Instance().LoadPopup(PopupID::SongOfTheDayPopup, DailySongChoiceContext{this, true}, true, 1);
}

}  // namespace game
