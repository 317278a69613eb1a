#include "game/songs/zrm/ZrmHelper.h"

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "game/config/DeveloperSwitches.h"
#include "game/content/CacheSongService.h"
#include "game/content/ZrmSDK.h"
#include "game/content/telemetry/Activity.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/songs/zrm/KwdConfig.h"

namespace game {
namespace {

using engine::ThePreferences;

constexpr const char* PREF_USE_KWD = "PREF_USE_KWD";
constexpr const char* OBSERVE = "Observability";
constexpr const char* SERVICE_NAME = "glintkeys3";

std::string Slot(const std::string& name) { return engine::TheSettings().Text("content.slots." + name); }

engine::Task<> AfterSignIn(ZrmHelper::Action flowSuccess, ZrmHelper::Action flowFailure) {
    const bool isOnline = DeviceUtils::HasInternet();
    if (isOnline) co_await engine::Until([] { return ZrmSDK::Instance().CurrentInitState != InitState::Initializing; });
    const bool isSignedIn = isOnline && ZrmSDK::Instance().CurrentInitState == InitState::Successful;
    if (const ZrmHelper::Action& next = isSignedIn ? flowSuccess : flowFailure) next();
}

}  // namespace

ZrmHelper::ZrmHelper()
    : UseKwd(ThePreferences().Int(PREF_USE_KWD) == 1),
      SONG_CARD_BG_SlotID_2(Slot("song_card")),
      BGM_SlotID_Test(Slot("music_test")),
      LEVELDATA_SlotID_Test(Slot("chart_test")),
      gmApprovalProcess_(developer::Has(developer::kApprovalProcess)) {
    ApplySlotIds();
    ZrmSetting::Load().debuggable = false;
    ZrmSetting::Load().accessKey = keyInUse_ = AccessKey();
    const std::string stored = ThePreferences().Text(OBSERVE);
    if (stored.empty()) observability_ = {true, {{"fn_loading_screen", 100}, {"loading_screen", 100}}};
    else engine::ReadJson(observability_, stored, engine::kPlainJson);
}

// --- modes

std::string ZrmHelper::AccessKey() const {
    return engine::TheSettings().Text(std::string("content.keys.") + (UseKwd               ? "kwd"
                                                                      : gmApprovalProcess_ ? "approval"
                                                                                           : "normal"));
}

void ZrmHelper::ApplySlotIds() {
    const std::string mode = UseKwd ? "_kwd" : gmApprovalProcess_ ? "_test" : "";
    CurrentBGMSlotId = Slot("music" + mode);
    CurrentLevelDataSlotId = Slot("chart" + mode);
    CurrentPreviewSlotId = Slot("preview" + mode);
    CurrentSongImgSlotId = UseKwd ? Slot("song_image_kwd") : "";
    CurrentArtistImgSlotId = UseKwd ? Slot("artist_image_kwd") : "";
}

void ZrmHelper::ChooseModeByTest() {
    UseKwd = KwdConfig::GetCurrentConfig().enable;
    ThePreferences().SetBool(PREF_USE_KWD, UseKwd);
    ThePreferences().Save();
}

void ZrmHelper::StartClient() {
    ChooseModeByTest();
    ApplySlotIds();
    ZrmSetting::Load().accessKey = keyInUse_ = AccessKey();
    ZrmSDK& client = ZrmSDK::Instance();
    client.RefreshSetting(ZrmSetting::Load());
    client.NotifyFirebaseConfigFetched();
    client.Initialize();
    StartLoadZrm({}, {});
}

void ZrmHelper::CheckSwitchingAccessKey() {
    ChooseModeByTest();
    const std::string key = AccessKey();
    if (key == keyInUse_) return;
    ClearZrmState();
    ZrmSDK::Instance().SubmitSwitching(
        "", key, [](Text error) { LogV2::LogWarning("[ZrmSDK] error switching new key: " + error); },
        [this, key] {
            LogV2::Log("[ZrmSDK] succes switching new key");
            keyInUse_ = key;
            ApplySlotIds();
        });
}

void ZrmHelper::StartLoadZrm(Action flowSuccess, Action flowFailure) {
    if (std::exchange(callLoadZrm_, true)) return;
    LoadCacheSearch();
    AfterSignIn(std::move(flowSuccess), std::move(flowFailure));
}

void ZrmHelper::RefreshZrm(const Action& flowSuccess, const Action& flowFailure) {
    LoadCacheSearch();
    if (const Action& next = DeviceUtils::HasInternet() ? flowSuccess : flowFailure) next();
}

void ZrmHelper::ClearZrmState() {
    FilterFinished = false;
    ++filterRound_;
    cacheSearchSong.clear();
    cacheDiscovery_.clear();
    GetCacheSongData().ClearMappingCache();
}

InitState ZrmHelper::CurrentInitState() const { return ZrmSDK::Instance().CurrentInitState; }
std::string ZrmHelper::GetPreciseLocale() const { return ZrmSDK::Instance().Locale(); }
CacheSongService& ZrmHelper::GetCacheSongData() const { return CacheSongService::Instance(); }

// --- traces

ZrmHelper::ActivityPtr ZrmHelper::CreateActivity(Text name) const {
    const auto event = std::ranges::find(observability_.events, name, &ZrmObservability::ZrmObserveEvent::name);
    if (!observability_.enable || event == observability_.events.end()) return nullptr;
    if (engine::TheRandom().Int(0, 100) >= event->percent) return nullptr;
    ActivityPtr activity = zrm::Activity::Root(name, 1);
    activity->SetServiceName(SERVICE_NAME);
    return activity;
}

ZrmHelper::ActivityPtr ZrmHelper::CreateChildActivity(Text name, const ActivityPtr& parent) const {
    return parent && observability_.enable ? parent->CreateChildWithServiceName(name, SERVICE_NAME) : nullptr;
}

void ZrmHelper::UpdateObservability(const ZrmObservability& data) {
    observability_ = data;
    ThePreferences().SetText(OBSERVE, engine::WriteJson(data));
}

}  // namespace game
