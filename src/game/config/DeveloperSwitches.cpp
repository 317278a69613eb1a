#include "game/config/DeveloperSwitches.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"

namespace game {

DeveloperSwitches& TheDeveloperSwitches() {
    static engine::PerRun<DeveloperSwitches> switches;
    return *switches;
}

namespace developer {

bool Has(const char* key) { return engine::ThePreferences().Int(key) == 1; }
void Switch(const char* key, bool on) {
    engine::ThePreferences().SetInt(key, on);
    engine::ThePreferences().Save();
}
std::string ForcedCountry() { return engine::ToLower(engine::ThePreferences().Text(kForceCountry)); }

}  // namespace developer

}  // namespace game
