#include "game/themes/Moods.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"

namespace game {
namespace {

struct MoodsOfTheme {
    std::vector<Mood> moods;
    MoodsOfTheme() {
        const std::string theme = engine::TheResources().Read("themes/default", ".json").value_or("");
        const auto problems = engine::ReadJson(*this, theme, engine::kFillingJson, "themes/default.json");
        if (!problems.empty()) engine::LogError(ToText(problems));
    }
    DESCRIBED(MoodsOfTheme, moods)
};
engine::PerRun<MoodsOfTheme> theme;

}  // namespace

const std::vector<Mood>& TheMoods() { return theme->moods; }

}  // namespace game
