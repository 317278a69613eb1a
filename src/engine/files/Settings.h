#pragma once
// What whoever runs the game decides: addresses, switches, and all secrets. Secrets stand nowhere else and are never
// logged.
#include "engine/base/OrderedMap.h"

namespace engine {

// The command line goes before the environment (NOCTAVIA_CLOUD_KEY for cloud.key), that before the data folder's
// settings.json, and that before the one in the resources.
inline constexpr std::string_view kProgram = "noctavia";  // in the environment and the data folder's path

class Settings {
public:
    Settings();
    void Set(std::string name, std::string value);  // from the command line

    std::string Text(std::string_view name, std::string fallback = {}) const;
    int Int(std::string_view name, int fallback = 0) const;
    float Float(std::string_view name, float fallback = 0) const;
    bool Bool(std::string_view name, bool fallback = false) const;
    bool Has(std::string_view name) const { return Find(name).has_value(); }

private:
    std::optional<std::string> Find(std::string_view name) const;
    OrderedMap<std::string, std::string> given_, written_;
};

Settings& TheSettings();

}  // namespace engine
