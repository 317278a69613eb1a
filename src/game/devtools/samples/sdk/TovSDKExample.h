#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Dropdown;
class Label;
class ScrollView;
class TextField;
}  // namespace engine

namespace game {
class EventGateway;
class TovPassport;
class TovSDKService;
}  // namespace game

namespace game::samples {

class IAds;
class IAppsFlyer;
class IFirebaseAnalytics;
class IFirebaseRemoteConfig;

// A page to try the in-house SDK: a list of what its services say, and a key for each question to them.
class TovSDKExample : public engine::Component {
public:
    using Key = engine::Ref<engine::Button>;
    engine::Ref<engine::Label> txtMsg;  // in a scroll view
    engine::Ref<engine::Dropdown> ddValueType;
    engine::Ref<engine::TextField> inputKey;
    Key btnClearLog;
    Key btnIsInitTovPassport, btnTovDeviceId, btnTovId;
    Key btnIsInitEG, btnEGSendEvent;
    Key btnIsInitFBAnalytics, btnFBSendEvent;
    Key btnIsInitFBRemoteConfig, btnFetch, btnGetValue;
    Key btnIsInitAppsflyer, btnGetInstallSource;
    Key btnIsInitIronSource, btnShowFullAds, btnShowVideoAds, btnShowBanner;

    // What the SDK hosts, unless they are there already.
    engine::Ref<TovPassport> tovPassport;
    engine::Ref<EventGateway> eg;
    engine::Ref<IFirebaseAnalytics> firebaseAnalytics;
    engine::Ref<IFirebaseRemoteConfig> firebaseRemoteConfig;
    engine::Ref<IAppsFlyer> appsFlyer;
    engine::Ref<IAds> ads;

    enum class MsgType : int { Info = 0, Warning = 1, Error = 2 };
    void AddMessage(const std::string& msg, MsgType msgType = MsgType::Info);

    DESCRIBED(TovSDKExample, txtMsg, ddValueType, inputKey, btnClearLog, btnIsInitTovPassport, btnTovDeviceId, btnTovId,
              btnIsInitEG, btnEGSendEvent, btnIsInitFBAnalytics, btnFBSendEvent, btnIsInitFBRemoteConfig, btnFetch,
              btnGetValue, btnIsInitAppsflyer, btnGetInstallSource, btnIsInitIronSource, btnShowFullAds,
              btnShowVideoAds, btnShowBanner)

private:
    void OnFirstFrame() override;
    void UsePassport();
    void UseGateway();
    void UseAnalytics();
    void UseRemoteConfig();
    void UseAttribution();
    void UseAds();
    // Fetches the service. Without one, it says so and its keys do nothing.
    template <class Service>
    bool Find(engine::Ref<Service>& service, const char* tag, std::initializer_list<Key> keys);
    void Bind(const Key& key, std::function<void()> press);
    void SayInitialized(const char* tag, const TovSDKService& service);
    void SayError(const std::string& tag, const std::string& error);
    void SendTestSong() const;
    void GetValue();
    engine::Routine ScrollDown();

    engine::Ref<engine::ScrollView> scrollView;
};

// Starts the identity service by itself, and logs the user id once it has one.
class TestTovPassport : public engine::Component {
public:
    DESCRIBED(TestTovPassport)

private:
    void OnFirstFrame() override { StartStep(Run()); }
    engine::Routine Run();
};

}  // namespace game::samples
