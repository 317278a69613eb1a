#pragma once
#include "engine/base/types/Type.h"

namespace game {

std::string OnServer(const char* file);  // the address of a sheet of the configuration

// Addresses of one sheet, for each country that has its own.
struct LinkConfig {
    struct ConfigType {
        static constexpr const char* DEFAULT = "default";
        static constexpr const char* AB_SONG_CONFIG = "ab_song_config";
        static constexpr const char* AB_LEVEL_CONFIG = "ab_level_config";
        static constexpr const char* SONG = "song";
        static constexpr const char* LEVEL = "level";
    };
    struct Data {
        std::string url, country;  // a country's code, or "default"
        DESCRIBED(Data, url, country)
    };
    std::vector<Data> listData;

    // The one of that country, else the default one; null without either.
    const Data* GetDataWithCoutryCode(std::string_view country) const {
        auto found = std::ranges::find(listData, country, &Data::country);
        if (found == listData.end()) found = std::ranges::find(listData, ConfigType::DEFAULT, &Data::country);
        return found == listData.end() ? nullptr : &*found;
    }
    DESCRIBED(LinkConfig, listData)
};

}  // namespace game
