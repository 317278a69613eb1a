#include "game/safemode/vellotap/services/phone/FirebaseSDK.h"

#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "game/safemode/vellotap/services/RemoteConfig.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game::vellotap {
namespace {

constexpr const char *kAuthType = "AuthTypeLogined", *kApp = "AppWithDB";

struct State {
    FirebaseStatus status = FirebaseStatus::INIT;
    engine::Event<> ready, authChanged, loggedOut;
};
State& Now() {
    static engine::PerRun<State> state;
    return *state;
}

}  // namespace

FirebaseStatus& FirebaseSDK::firebaseStatus() { return Now().status; }
engine::Event<>& FirebaseSDK::onReady() { return Now().ready; }
engine::Event<>& FirebaseSDK::onAuthStateChanged() { return Now().authChanged; }
engine::Event<>& FirebaseSDK::onLogout() { return Now().loggedOut; }

void FirebaseSDK::OnCreated() {
    Singleton::OnCreated();
    if (instance() == this) StartFirebase();
}

engine::Task<> FirebaseSDK::StartFirebase() {
    if (!co_await platform::AnalyticsKit::CheckDependencies()) {
        engine::LogError("Could not resolve all Firebase dependencies: UnavailableOther");
        firebaseStatus() = FirebaseStatus::FAILED;
        RemoteConfig::EndLoad();  // ends the wait for remote values
        co_return;
    }
    platform::AnalyticsKit::EnableCollection();
    firebaseStatus() = FirebaseStatus::READY;
    engine::Log(std::string("Firebase - Init Done: ") + kApp);
    onReady()();
}

AuthType FirebaseSDK::authType() { return static_cast<AuthType>(engine::ThePreferences().Int(kAuthType)); }
void FirebaseSDK::SetAuthType(AuthType type) { engine::ThePreferences().SetInt(kAuthType, static_cast<int>(type)); }

void FirebaseSDK::AuthStateChanged() {
    if (authType() != AuthType::None) onAuthStateChanged()();
    else if (!std::exchange(_isLoggedOut, true)) onLogout()();
}

std::string FirebaseSDK::DictionaryToString(const engine::OrderedMap<std::string, std::string>& table) {
    std::string text;
    for (const auto& [key, value] : table) text += (text.empty() ? "" : ", ") + key + " : " + value;
    return "{" + text + "}";
}

}  // namespace game::vellotap
