#pragma once
#include "engine/base/types/Type.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// What the geolocation service says about the device's address.
struct CountryCodeModel {
    std::string country, countryCode;
    std::string city = {}, isp = {}, org = {}, query = {}, region = {}, regionName = {}, status = {}, timezone = {};
    double lat = 0, lon = 0;
    DESCRIBED(CountryCodeModel, city, country, countryCode, isp, lat, lon, org, query, region, regionName, status,
              timezone)
};

// The player's country. It is looked up once, when the run starts.
class GeoLocationManager : public SingletonOf<GeoLocationManager> {
public:
    void Initialize();
    void OnCompletedRequest(bool ok, const std::string& text);

    // In lower case: what developers ask for, else where the player was found, now or earlier, else by the language.
    std::string GetCountryCode() const;
    // The same, but empty while nobody has ever said where the player is, and it would only be assumed.
    std::string FoundCountry() const;

    std::optional<CountryCodeModel> CountryCode;  // "us" until the lookup has ended
    bool waitingRequest = false;
};

}  // namespace game
