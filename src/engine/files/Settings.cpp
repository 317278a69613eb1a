#include "engine/files/Settings.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"

namespace engine {

Settings& TheSettings() {
    static PerRun<Settings> settings;
    return *settings;
}

Settings::Settings() {
    for (const auto& text : {TheResources().Read("settings", ".json"), TheDataFolder().Read("settings.json")}) {
        if (!text) continue;
        for (const Problem& p : ReadJson(written_, *text, kFillingJson, "settings.json")) {
            // Without what follows: it shows the text in question, which may be a secret.
            LogError(p.place + " " + p.what.substr(0, p.what.find(':')) + " makes no sense");
        }
    }
}

void Settings::Set(std::string name, std::string value) { given_[name] = std::move(value); }

std::optional<std::string> Settings::Find(std::string_view name) const {
    if (const std::string* value = given_.Find(name)) return *value;
    std::string variable = ToUpper(std::string(kProgram) + "_" + std::string(name));
    std::replace_if(variable.begin(), variable.end(), [](char c) { return c == '.' || c == '-'; }, '_');
    if (const char* value = std::getenv(variable.c_str())) return value;
    const std::string* value = written_.Find(name);
    return value ? std::optional(*value) : std::nullopt;
}

std::string Settings::Text(std::string_view name, std::string fallback) const {
    return Find(name).value_or(std::move(fallback));
}
int Settings::Int(std::string_view name, int fallback) const {
    const auto value = Find(name);
    return value ? std::stoi(*value) : fallback;
}
float Settings::Float(std::string_view name, float fallback) const {
    const auto value = Find(name);
    return value ? std::stof(*value) : fallback;
}
bool Settings::Bool(std::string_view name, bool fallback) const {
    const auto value = Find(name);
    return value ? *value == "1" || SameInAnyCase(*value, "true") || SameInAnyCase(*value, "yes") : fallback;
}

}  // namespace engine
