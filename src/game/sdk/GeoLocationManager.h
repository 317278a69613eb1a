#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Where the player is.
class GeoLocationManager : public SingletonOf<GeoLocationManager> {
public:
    struct Place {
        std::string country, countryCode;
    };
    std::optional<Place> CountryCode;  // none until it was looked up

    // In lower case: what developers ask for, else where the player was found, now or earlier, else by the language.
    std::string GetCountryCode() const;
};

}  // namespace game
