#include "game/devtools/samples/sdk/TovSDKExample.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/scene/Entity.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/TextField.h"
#include "game/devtools/samples/sdk/SdkServices.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/sdk/services/EventGateway.h"
#include "game/sdk/services/TovPassport.h"

namespace game::samples {
namespace {

const char* Word(bool is) { return is ? "True" : "False"; }

struct AdLine {
    engine::Event<> IAds::* event;
    const char* line;
};
constexpr AdLine kAdLines[] = {
    {&IAds::InterstitialClickedCallback, "[IS] full_ads_click"},
    {&IAds::InterstitialRequestSucceededCallback, "[IS] full_ads_request_success"},
    {&IAds::InterstitialRequestFailedCallback, "[IS] full_ads_request_fail"},
    {&IAds::InterstitialReadyCallback, "[IS] full_ads_ready"},
    {&IAds::InterstitialOpenedCallback, "[IS] full_ads_open"},
    {&IAds::InterstitialShowSucceededCallback, "[IS] full_ads_show_succeed"},
    {&IAds::InterstitialShowFailedCallback, "[IS] full_ads_show_fail"},
    {&IAds::InterstitialClosedCallback, "[IS] full_ads_close"},
    {&IAds::RewardedVideoReadyCallback, "[IS] video_ads_ready"},
    {&IAds::RewardedVideoNotReadyCallback, "[IS] video_ads_not_ready"},
    {&IAds::RewardedVideoClickCallback, "[IS] video_ads_click"},
    {&IAds::RewardedVideoOpenedCallback, "[IS] video_ads_open"},
    {&IAds::RewardedVideoShowFailedCallback, "[IS] video_ads_show_failed"},
    {&IAds::RewardedVideoClosedCallback, "[IS] video_ads_close"},
    {&IAds::RewardedCallback, "[IS] video_ads_earn"},
    {&IAds::BannerRequestSucceededCallback, "[IS] banner_request_succeed"},
    {&IAds::BannerRequestFailedCallback, "[IS] banner_request_failed"},
    {&IAds::BannerShowCallback, "[IS] banner_show"},
    {&IAds::BannerAdsClickCallback, "[IS] banner_click"},
};

}  // namespace

// ---------------------------------------------------------------- the list
void TovSDKExample::AddMessage(const std::string& msg, MsgType msgType) {
    const char* color = msgType == MsgType::Warning ? "yellow" : msgType == MsgType::Error ? "red" : nullptr;
    txtMsg->text += (color ? fmt::format("<color={}>{}</color>", color, msg) : msg) + "\n";
    Start(ScrollDown());
}
engine::Routine TovSDKExample::ScrollDown() {
    co_await engine::EndOfFrame();
    engine::LayoutNow(scrollView->Owner());
    scrollView->SetPart({0, 1});
}
void TovSDKExample::SayInitialized(const char* tag, const TovSDKService& service) {
    AddMessage(fmt::format("[{}] initialized: {}", tag, Word(service.IsInitialized)));
}
void TovSDKExample::SayError(const std::string& tag, const std::string& error) {
    if (!error.empty()) AddMessage("[" + tag + "]: " + error, MsgType::Error);
}

// ---------------------------------------------------------------- the services
template <class Service>
bool TovSDKExample::Find(engine::Ref<Service>& service, const char* tag, std::initializer_list<Key> keys) {
    if (!service) service = TovSDK::GetService<Service>();
    if (service) return true;
    AddMessage(fmt::format("[{}] no service", tag), MsgType::Warning);
    for (const Key& key : keys) key->SetInteractable(false);
    return false;
}
void TovSDKExample::Bind(const Key& key, std::function<void()> press) { key->clicked += {*this, std::move(press)}; }

void TovSDKExample::OnFirstFrame() {
    scrollView = txtMsg->Owner().GetAbove<engine::ScrollView>();
    txtMsg->text.clear();
    Bind(btnClearLog, [this] { txtMsg->text.clear(); });
    UsePassport();
    UseGateway();
    UseAnalytics();
    UseRemoteConfig();
    UseAttribution();
    UseAds();
}

void TovSDKExample::UsePassport() {
    if (!Find(tovPassport, "TovPassport", {btnIsInitTovPassport, btnTovDeviceId, btnTovId})) return;
    const auto sayDevice = [this] { AddMessage("[TovPassport] tov_device_id: " + tovPassport->TOV_DEVICE_ID); };
    tovPassport->OnInitComplete += {*this, [this, sayDevice](const std::string& error) {
                                        SayInitialized("TovPassport", *tovPassport);
                                        SayError("TovPassport", error);
                                        sayDevice();
                                    }};
    tovPassport->OnChanged +=
        {*this, [this](const std::string& id) { AddMessage("[TovPassport] update tov_id: " + id); }};
    Bind(btnIsInitTovPassport, [this] { SayInitialized("TovPassport", *tovPassport); });
    Bind(btnTovDeviceId, sayDevice);
    Bind(btnTovId, [this] { AddMessage("[TovPassport] tov_id: " + tovPassport->TOV_ID); });
}

void TovSDKExample::UseGateway() {
    if (!Find(eg, "EventGateway", {btnIsInitEG, btnEGSendEvent})) return;
    eg->OnInitComplete += {*this, [this](const std::string& error) {
                               SayInitialized("EventGateway", *eg);
                               SayError("EventGateway", error);
                           }};
    Bind(btnIsInitEG, [this] { SayInitialized("EG", *eg); });
    Bind(btnEGSendEvent, [this] {
        SendTestSong();
        AddMessage("[EG] send a test event");
    });
}
void TovSDKExample::SendTestSong() const {
    StandardValues song;
    song.songZRMId = "1";
    song.songName = "Ode to Joy";
    song.songMode = "normal";
    song.songUnlockType = "default";
    song.songPlayType = song.location = "home";
    song.connection = DeviceUtils::HasInternet() ? "true" : "false";
    song.accumulatedCount = 1;
    eg->Log(StandardEvent::SongImpression, song);
}

void TovSDKExample::UseAnalytics() {
    if (!Find(firebaseAnalytics, "Firebase Analytics", {btnIsInitFBAnalytics, btnFBSendEvent})) return;
    firebaseAnalytics->OnInitComplete += {*this, [this](const std::string& error) {
                                              SayInitialized("Firebase Analytics", *firebaseAnalytics);
                                              SayError("Firebase Analytics", error);
                                          }};
    Bind(btnIsInitFBAnalytics, [this] { SayInitialized("Firebase Analytics", *firebaseAnalytics); });
    Bind(btnFBSendEvent, [this] {
        firebaseAnalytics->LogEvent("Test TovSDK");
        AddMessage("[Firebase Analytics] sent a test event");
    });
}

void TovSDKExample::UseRemoteConfig() {
    if (!Find(firebaseRemoteConfig, "Firebase Remote Config", {btnIsInitFBRemoteConfig, btnFetch, btnGetValue})) return;
    firebaseRemoteConfig->OnInitComplete += {*this, [this](const std::string& error) {
                                                 SayInitialized("Firebase Remote Config", *firebaseRemoteConfig);
                                                 SayError("Firebase Remote Config", error);
                                             }};
    firebaseRemoteConfig->OnRemoteFetchComplete +=
        {*this, [this] { AddMessage("[Firebase Remote Config] Fetch successfully"); }};
    firebaseRemoteConfig->OnRemoteFetchFail += {*this, [this] { AddMessage("[Firebase Remote Config] Fetch failed"); }};
    firebaseRemoteConfig->OnGetValueError +=
        {*this, [this](const std::string& key, const std::string& error) {
             AddMessage("[Firebase Remote Config] " + key + " has error: " + error, MsgType::Error);
         }};
    Bind(btnIsInitFBRemoteConfig, [this] { SayInitialized("Firebase Remote Config", *firebaseRemoteConfig); });
    Bind(btnFetch, [this] { firebaseRemoteConfig->FetchRemoteData(); });
    Bind(btnGetValue, [this] { GetValue(); });
}
void TovSDKExample::GetValue() {
    const std::string key = engine::Trim(inputKey->Text());
    if (key.empty()) {
        inputKey->SetText("");
        return AddMessage("[Firebase Remote Config] Please input key", MsgType::Warning);
    }
    std::string value;
    if (ddValueType->Value() == 0) value = firebaseRemoteConfig->GetString(key);
    if (ddValueType->Value() == 1) value = fmt::format("{}", firebaseRemoteConfig->GetDouble(key));
    if (ddValueType->Value() == 2) value = Word(firebaseRemoteConfig->GetBool(key));
    const bool hasValue = !value.empty();
    AddMessage("[Firebase Remote Config] " + key + " : " + (hasValue ? value : "not found or has error"),
               hasValue ? MsgType::Info : MsgType::Error);
}

void TovSDKExample::UseAttribution() {
    if (!Find(appsFlyer, "AppsFlyer", {btnIsInitAppsflyer, btnGetInstallSource})) return;
    appsFlyer->OnInitComplete += {*this, [this](const std::string& error) {
                                      SayError("Appsflyer", error);
                                      SayInitialized("Appsflyer", *appsFlyer);
                                      AddMessage("[Appsflyer] Appflyer Id: " + appsFlyer->GetAppsFlyerId());
                                  }};
    appsFlyer->OnGetConversionData += {*this, [this](const std::string& data) {
                                           AddMessage("[Appsflyer] conversion: " + data);
                                           AddMessage("[Appsflyer] install_source: " + appsFlyer->InstallSource);
                                       }};
    Bind(btnIsInitAppsflyer, [this] { SayInitialized("AppsFlyer", *appsFlyer); });
    Bind(btnGetInstallSource, [this] { AddMessage("[AppsFlyer] install source: " + appsFlyer->InstallSource); });
}

void TovSDKExample::UseAds() {
    if (!Find(ads, "Ironsource", {btnIsInitIronSource, btnShowFullAds, btnShowVideoAds, btnShowBanner})) return;
    ads->OnInitComplete += {*this, [this](const std::string& error) {
                                SayInitialized("Ironsource", *ads);
                                SayError("Ironsource", error);
                            }};
    for (const AdLine& ad : kAdLines) (*ads).*ad.event += {*this, [this, line = ad.line] { AddMessage(line); }};
    Bind(btnIsInitIronSource, [this] { SayInitialized("IS", *ads); });
    Bind(btnShowFullAds, [this] { ads->ShowFullAds(); });
    Bind(btnShowVideoAds, [this] { ads->ShowVideoAds(); });
    Bind(btnShowBanner, [this] { ads->ShowBanner(); });
}

engine::Routine TestTovPassport::Run() {
    co_await engine::Until([] { return TovSDK::GetService<TovPassport>() != nullptr; });
    const engine::Ref<TovPassport> passport = TovSDK::GetService<TovPassport>();
    passport->Init();
    co_await engine::Until([passport] { return passport->IsInitialized; });
    engine::Log(passport->TOV_ID);
}

}  // namespace game::samples
