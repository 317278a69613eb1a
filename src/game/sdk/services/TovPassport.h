#pragma once
#include "engine/time/Task.h"
#include "game/sdk/services/TovSDK.h"

namespace game {

class EventGateway;

// The identity service. It settles a device id for good, asks the identity server for the user id that belongs to it,
// and keeps both in the preferences, where analytics reads them for every event.
class TovPassport : public TovSDKService {
public:
    static constexpr const char *TOV_DEVICE_ID_KEY = "tov_device_id", *TOV_ID_KEY = "TOV_ID_GENERATE_MAPPING";

    engine::Task<> Init();

    // The server's answer becomes the user id.
    void LoginWithFacebook(const std::string& accessToken) { Login("facebook", accessToken); }
    void LoginWithGoogle(const std::string& idToken) { Login("google", idToken); }
    void LoginWithApple(const std::string& identityToken) { Login("apple", identityToken); }
    void LogOut();

    std::string TOV_DEVICE_ID, TOV_ID;
    std::string GAID, ANDROID_ID;  // the advertising id and the device's own
    std::string IPADDRESS, COUNTRY;
    struct Location {
        std::string lat, lon;
    };
    std::optional<Location> LOCATION;
    static std::string LANGUAGE();  // "DE"

    engine::Event<const std::string&> OnChanged;  // told once, with the first user id

    DESCRIBED(TovPassport)

private:
    void OnAppFocused(bool hasFocus) override;
    void Login(const std::string& platform, const std::string& token);
    std::string Body(bool withAccount, const std::string& platform = {}, const std::string& token = {}) const;
    engine::Task<> AskForTovId(std::string path, std::string body);
    engine::Task<> GetIP();
    void FinishGetTovID(std::string id);
    void LogAppActivity();

    engine::Ref<EventGateway> eg_;  // known once the first user id is
};

}  // namespace game
