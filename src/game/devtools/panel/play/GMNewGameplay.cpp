#include "game/devtools/panel/play/GMNewGameplay.h"

#include <fmt/format.h>

#include "engine/files/Preferences.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/devtools/panel/GMTool.h"

namespace game {
namespace {

struct Feature {
    const char* preference;
    NewGameplayCriteria (NewGameplayConfig::*criteria)() const;
};
constexpr Feature kFeatures[] = {
    {"GM_CompanionTile", &NewGameplayConfig::CompanionTile},
    {"GM_SliderTile", &NewGameplayConfig::SliderTile},
    {"GM_Pitch", &NewGameplayConfig::Pitch},
    {"GM_Intensity", &NewGameplayConfig::Intensity},
    {"GM_BigTile", &NewGameplayConfig::BigTile},
    {"GM_LongDotTile", &NewGameplayConfig::LongDotTile},
    {"GM_TempoFollow", &NewGameplayConfig::TempoFollow},
    {"GM_MoodChange", &NewGameplayConfig::MoodChange},
};

const NewGameplayConfig& Config() { return ConfigManager::Instance().GameConfigsFrb().MusicalizationConfig(); }

}  // namespace

void GMNewGameplay::OnEnabled() {
    generalTogge->SetSilently(Config().generalEnabled);
    for (std::size_t i = 0; i < std::size(kFeatures); ++i) {
        const NewGameplayCriteria criteria = (Config().*kFeatures[i].criteria)();
        features.at(i).toggle->SetSilently(criteria.enabled);
        features[i].uniqueSong->SetTextSilently(std::to_string(criteria.userUniqueSong));
    }
}
void GMNewGameplay::GM_NewGameplayButtonSave() {
    // For this run only: what a developer tries is never stored as configuration.
    const_cast<NewGameplayConfig&>(Config()).generalEnabled = generalTogge->IsOn();
    for (std::size_t i = 0; i < std::size(kFeatures); ++i) {
        const Row& row = features.at(i);
        // The name of what is counted must stand before the number, or the criterion is never met.
        const char* criteria = row.toggle->IsOn() ? "enable,unique_song_start:{}" : "disable,{}";
        engine::ThePreferences().SetText(kFeatures[i].preference,
                                         fmt::format(fmt::runtime(criteria), row.uniqueSong->Text()));
    }
    GMTool::Instance()->ClosePage();
}
void GMNewGameplay::GM_NewGameplayButtonReset() {
    for (const Feature& feature : kFeatures) engine::ThePreferences().SetText(feature.preference, "");
    GMTool::Instance()->ClosePage();
}

}  // namespace game
