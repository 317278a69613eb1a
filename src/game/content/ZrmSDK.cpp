/*
 * The game's entrance to the music content client: it signs in, hands searches and downloads to
 * one shared worker, and reports each outcome through callbacks and events. OnCreated has to run
 * first, since it makes the worker that the other methods use without a check. Initialize then
 * starts the sign-in loop, which tries again until it succeeds or reaches a limit. Operations pass
 * the worker's task to Relay, which turns exceptions into failed responses and tells the caller
 * before the event's listeners.
 */
#include "game/content/ZrmSDK.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/content/CacheSongService.h"
#include "game/content/client/GameService.h"
#include "game/kit/flags/RemoteConfigManager.h"

namespace game {
namespace {

using zrm::ZrmDebug;

constexpr int kMostTries = 20;

// Takes a name in any case or its number; anything else, an empty text included, searches by name.
zrm::SearchArtistType ArtistTypeOf(const std::string& text) {
    if (engine::SameInAnyCase(text, "genre") || text == "1") return zrm::SearchArtistType::Genre;
    if (engine::SameInAnyCase(text, "popularity") || text == "2") return zrm::SearchArtistType::Popularity;
    return zrm::SearchArtistType::Name;
}

// Null means either that no values are there yet or that the key is missing; callers then leave
// their setting alone. The pointer leads into the config's own values, so use it at once and do
// not keep it.
const std::string* RemoteValue(const std::string& key) {
    const auto& values = RemoteConfigManager::Instance().Values;
    const std::string* value = values ? values->Find(key) : nullptr;
    if (!value) ZrmDebug::Log("[Firebase] Have no key '" + key + "'");
    return value;
}

}  // namespace

// Everyone gets the same object, so a change made through this reference is seen by later callers.
ZrmSetting& ZrmSetting::Load() {
    static const engine::PerRun<ZrmSetting> setting;
    return *setting;
}

ZrmSearchAction::Self ZrmSearchAction::SortBy(SortField field, Sort_Type type) {
    // Indexed by the number of the SortField, so the names must stay in the order of that enum.
    constexpr const char* kNames[] = {"name", "duration", "speed", "bit_rates", "song_params"};
    request_.sortBy = kNames[static_cast<int>(field)];
    return Set(request_.sortType, type);
}
ZrmSearchAction::Self ZrmSearchAction::SortBy_SongParam(Sort_Type type, const std::string& key) {
    // Sorts by one parameter of the song: the key "mood" becomes "song_params.mood".
    request_.sortBy = "song_params." + key;
    return Set(request_.sortType, type);
}
void ZrmSearchAction::Run() const { ZrmSDK::Instance().Search(request_, searchError_, searchSuccess_); }

// --- start-up

void ZrmSDK::OnCreated() {
    // The settings are copied first, because the next line uses debuggable_. The analytics switch
    // lives in the worker and is applied later, by Initialize.
    RefreshSetting(ZrmSetting::Load());
    ZrmDebug::SetDebuggable(debuggable_);
    worker_ = std::make_shared<zrm::GameService>();
    SessionTime = zrm::Utils::NowMilliseconds();
}
// The worker's stopwatch stands still while the app is paused, so time in the background is not
// measured.
void ZrmSDK::OnAppPaused() { worker_->stopwatch.Stop(); }
void ZrmSDK::OnAppResumed() { worker_->stopwatch.Start(); }

void ZrmSDK::RefreshSetting(const ZrmSetting& setting) {
    // Without an access key the whole setting is ignored, its timeout and switches too, and the
    // present values stay.
    if (setting.accessKey.empty()) return;
    AccessKey = setting.accessKey;
    initTimeout_ = setting.initTimeout;
    debuggable_ = setting.debuggable;
    enableFirebaseAnalytics_ = setting.enableFirebaseAnalytics;
}

void ZrmSDK::Initialize() {
    SetDebuggable(debuggable_);
    SetEnableFirebaseAnalytics(enableFirebaseAnalytics_);
    // Not awaited: Initialize does not wait for the sign-in, whose result comes through the events
    // raised at the end of the loop.
    AutoLoopCheckInit();
}

engine::Task<> ZrmSDK::AutoLoopCheckInit() {
    const double start = engine::TheClock().Real();
    SdkResponse<InitResponse> answer(ResultCode::InvalidAccessKey, "Invalid access key");
    for (int tries = 1;; ++tries) {
        CurrentInitState = InitState::Initializing;
        const double tryStart = engine::TheClock().Real();
        // The key is read anew in each round, so one that is set during a wait is used by the next
        // try.
        if (AccessKey.empty()) {
            ZrmDebug::Error("Please enter Zrm GameKey to Init ZrmSDK");
            answer = {ResultCode::InvalidAccessKey, "Invalid access key"};
        } else {
            ZrmDebug::Log("Trying to initialize, tryCount: " + std::to_string(tries));
            answer = co_await worker_->Init(AccessKey);
        }
        CurrentInitState = answer.IsSuccess() ? InitState::Successful : InitState::Failed;
        if (answer.IsSuccess()) break;
        ZrmDebug::Error("Zrm Sdk Init failed with reason : " + answer.ErrorMessage);
        const double now = engine::TheClock().Real();
        // Gives up after 20 tries or once the timeout, in seconds, has passed. A timeout below 1
        // means no time limit. The check comes after a try, so a slow one is never cut short.
        if (tries == kMostTries || (initTimeout_ >= 1 && now - start >= initTimeout_)) break;
        // A try that failed within half a second is repeated after 0.1 seconds, a slower one after
        // a full second. With no key and no timeout, the 20 tries have 19 short waits between
        // them, about 1.9 seconds.
        co_await engine::RealSeconds(now - tryStart < 0.5 ? 0.1 : 1);
    }
    // The general event comes first, for success and failure alike, and the specific one after it.
    // Each has its own InvokeCallback, so an error in one listener does not hold back the next
    // event.
    zrm::Utils::InvokeCallback([&] { OnResponse_Initialize(answer); });
    if (!answer.IsSuccess())
        co_return zrm::Utils::InvokeCallback([&] { OnInitializationFailure(answer.ErrorMessage); });
    ZrmDebug::Log("Zrm SDK init successfully");
    // Must come before the success event, so that its listeners find the times already set.
    NoteInitializedTime();
    zrm::Utils::InvokeCallback([&] { OnInitializationSuccess(); });
}

void ZrmSDK::NoteInitializedTime() {
    constexpr const char* kFirst = "key_first_initialized_time_stamp";
    InitializedTime = zrm::Utils::NowMilliseconds();
    // A missing or unreadable value becomes 0, which counts as a first start; the present time is
    // then stored and saved at once. Later runs return early and leave the stored time as it is.
    FirstInitializedTime = engine::ParseNumber<std::int64_t>(engine::ThePreferences().Text(kFirst)).value_or(0);
    if (FirstInitializedTime != 0) return;
    FirstInitializedTime = InitializedTime;
    engine::ThePreferences().SetText(kFirst, std::to_string(InitializedTime));
    engine::ThePreferences().Save();
}

void ZrmSDK::NotifyFirebaseConfigFetched() {
    IsFirebaseConfigFetched = true;
    if (const std::string* cdn = RemoteValue("zrm_cdn")) {
        // The number 1 chooses "flex" and every other number "aws"; a text that is no number
        // changes nothing.
        if (const auto number = engine::ParseNumber<std::int64_t>(*cdn)) SetCDNProvider(*number == 1 ? "flex" : "aws");
        else ZrmDebug::Error("[Firebase] Parse Firebase config failed. zrm_cdn is no number");
    }
    if (const std::string* use = RemoteValue("zrm_engine_downloader")) {
        // Only "1" or "true" switches it on. Any other value switches it off, while a missing key
        // leaves it as it was.
        SetUseEngineDownloader(*use == "1" || engine::SameInAnyCase(*use, "true"));
    }
}

// Only sets the address and the key; no sign-in is started here. SubmitSwitching is the call that
// does both.
void ZrmSDK::SetEndpoint(Text endpoint, Text accessKey) {
    worker_->SetEndpoint(endpoint);
    AccessKey = accessKey;
}

void ZrmSDK::SubmitSwitching(Text endpoint, Text accessKey, OnError onError, std::function<void()> onSuccess) {
    // An empty endpoint means going back to the default address. It is set before Switch, whose
    // sign-in is meant for the new server.
    worker_->SetEndpoint(endpoint.empty() ? zrm::ZrmConstant::API_BASE_URL() : endpoint);
    Switch(accessKey, std::move(onError), std::move(onSuccess));
}
// The parameters are taken by value, since the coroutine goes on after its caller has returned.
// The matching callback runs first, then the event, which is raised for either outcome.
engine::Task<> ZrmSDK::Switch(std::string accessKey, OnError onError, std::function<void()> onSuccess) {
    const SdkResponse<InitResponse> answer = co_await worker_->Init(accessKey);
    if (answer.IsSuccess() && onSuccess) onSuccess();
    if (!answer.IsSuccess() && onError) onError(answer.ErrorMessage);
    OnSwitchEndpointResult(answer.IsSuccess(), answer.ErrorMessage);
}

// --- operations

template <class T>
engine::Task<> ZrmSDK::Relay(engine::Task<SdkResponse<T>> operation, OnError onError, OnSuccess<T> onSuccess,
                             engine::Event<const SdkResponse<T>&> ZrmSDK::* event) {
    // Begins as a failure, so if the operation throws, only the message has to be filled in.
    SdkResponse<T> response(ResultCode::ExceptionFlow, "");
    try {
        // Cancelling is passed on, so neither a callback nor the event hears of it. Its handler
        // has to stay ahead of the general one, which would otherwise report it as a failure if it
        // is a std::exception.
        response = co_await operation;
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        ZrmDebug::Warning(std::string("Task has exception: ") + error.what());
        response.ErrorMessage = error.what();
    }
    // Either callback may be empty, hence the checks.
    zrm::Utils::InvokeCallback([&] {
        if (response.IsSuccess() && onSuccess) onSuccess(response.Data);
        if (!response.IsSuccess() && onError) onError(response.ErrorMessage);
    });
    // Called apart from the callbacks, so the event is still raised when one of them throws.
    zrm::Utils::InvokeCallback([&] { (this->*event)(response); });
}

// This and the operations below return without waiting; each differs only in the worker's task and
// in the event that Relay raises.
void ZrmSDK::Search(SearchSongRequest request, OnError onError, OnSuccess<SearchSongResponse> onSuccess) {
    Relay(worker_->GetSearchSong(std::move(request)), onError, onSuccess, &ZrmSDK::OnResponse_SearchSong);
}
void ZrmSDK::GetSong(Text songId, OnError onError, OnSuccess<SingleSongResponse> onSuccess, Text extraFields) {
    Relay(worker_->GetSong(songId, extraFields), onError, onSuccess, &ZrmSDK::OnResponse_GetSong);
}
void ZrmSDK::DownloadContent(Text slotId, Text songId, Text contentId, OnError onError,
                             OnSuccess<DownloadInfo> onSuccess, OnProgress onProgress) {
    Relay(worker_->DownloadContent(slotId, songId, contentId, onProgress), onError, onSuccess,
          &ZrmSDK::OnResponse_DownloadContent);
}
void ZrmSDK::SearchArtist(Text keyword, Text type, int popularityFrom, int popularityTo, Text pageToken, Text orderBy,
                          OnError onError, OnSuccess<ArtistResponse> onSuccess) {
    Relay(worker_->SearchArtist({keyword, ArtistTypeOf(type), popularityFrom, popularityTo, pageToken, orderBy}),
          onError, onSuccess, &ZrmSDK::OnResponse_SearchArtist);
}
void ZrmSDK::DownloadArtistImage(Text contentUrl, OnError onError, OnSuccess<DownloadInfo> onSuccess,
                                 OnProgress onProgress) {
    Relay(worker_->ContentFile_DownloadArtist(contentUrl, onProgress), onError, onSuccess,
          &ZrmSDK::OnResponse_DownloadArtistImage);
}
void ZrmSDK::SetOverrideData(Text table, zrm::Delimiter delimiter) { worker_->SetOverrideData(table, delimiter); }
CacheSongService& ZrmSDK::GetCacheSongData() const { return CacheSongService::Instance(); }

// --- switches and telemetry

void ZrmSDK::SetDebuggable(bool debuggable) { ZrmDebug::SetDebuggable(debuggable_ = debuggable); }
// Sets the field and the worker's log together. It needs the worker, so it cannot be called before
// OnCreated.
void ZrmSDK::SetEnableFirebaseAnalytics(bool enable) { worker_->log.isEnabled = enableFirebaseAnalytics_ = enable; }
void ZrmSDK::SetUseEngineDownloader(bool use) { worker_->SetUseEngineDownloader(use); }

void ZrmSDK::SetCDNProvider(Text provider) {
    worker_->SetCDNProvider(provider);
    // While the state is still Entry no sign-in has begun, so there is nothing to refresh. Later,
    // even after a failed one, the worker is refreshed for the new provider.
    if (CurrentInitState != InitState::Entry) RefreshForNewProvider();
}
engine::Task<> ZrmSDK::RefreshForNewProvider() {
    const SdkResponse<InitResponse> answer = co_await worker_->Refresh();
    // The outcome is only logged; CurrentInitState and the events are left alone.
    ZrmDebug::Log("Refresh game service, success: " + (answer.IsSuccess() ? "True" : "False" + answer.ErrorMessage));
}

void ZrmSDK::SetUserTovId(Text userId) { worker_->log.SetFireBaseProperty_UserTovId(userId); }
void ZrmSDK::SendEventSongRequest(Text songId) { worker_->log.Log("zrm_song_request", {{"song_id", songId}}); }
void ZrmSDK::SendEventSongStart(Text songId, int level, Text unlock) {
    worker_->log.SendEventSong("zrm_song_start", songId, level, unlock);
}
void ZrmSDK::SendEventSongEnd(Text songId, int level, Text unlock) {
    worker_->log.SendEventSong("zrm_song_end", songId, level, unlock);
}
void ZrmSDK::SendEventSongFail(Text songId, int level, Text unlock) {
    worker_->log.SendEventSong("zrm_song_fail", songId, level, unlock);
}
// The only song event here that also carries a playtime.
void ZrmSDK::SendEventSongResult(Text songId, int level, Text unlock, int playtime) {
    worker_->log.SendEventSong("zrm_song_result", songId, level, unlock, playtime);
}

std::string ZrmSDK::Locale() const { return worker_->Language; }
std::string ZrmSDK::ProductCodeFull() const {
    const std::string code = worker_->ProductCode();
    // A code that is empty or blank is returned unchanged, so the suffix never stands alone: "X12"
    // gives "X12a".
    return engine::Trim(code).empty() ? code : code + "a";
}

}  // namespace game
