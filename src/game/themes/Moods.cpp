/*
 * Reads the list of moods from the game's resources and lends it out, or the worn skin's own
 * lights instead when it has some.
 */
#include "game/themes/Moods.h"

#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"
#include "game/themes/core/ThemeSkin.h"

namespace game {
namespace {

struct MoodTable {
    std::vector<Mood> moods;
    MoodTable() {
        // A missing file reads as empty text; what the reader finds wrong is logged, not thrown.
        const std::string text = engine::TheResources().Read("config/Moods", ".json").value_or("");
        const auto problems = engine::ReadJson(*this, text, engine::kFillingJson, "config/Moods.json");
        if (!problems.empty()) engine::LogError(ToText(problems));
    }
    DESCRIBED(MoodTable, moods)
};
engine::PerRun<MoodTable> table;

}  // namespace

const std::vector<Mood>& UsualMoods() { return table->moods; }

const std::vector<Mood>& TheMoods() {
    const ThemeSkin* skin = ThemeSkin::Worn();
    return skin && !skin->lights.empty() ? skin->lights : UsualMoods();
}

}  // namespace game
