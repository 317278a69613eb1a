// "do scenery NAME": puts one of the older backgrounds behind the play.
#include "engine/draw/Camera.h"
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/core/ThemeController.h"
#include "game/tiles/older/ActionPhaseBGMainGameController.h"

namespace game {
namespace {

void ShowScenery(std::span<const std::string> words) {
    GamePlayCore& core = GamePlayCore::Instance();
    const auto source =
        words.empty() ? nullptr : engine::TheAssets().Load<engine::Template>("ThemesActionPhase/" + words[0]);
    if (!source) throw std::runtime_error("scenery NAME, in a play");
    if (auto* theme = engine::TheWorld().FindAny<ThemeController>()) theme->Owner().SetActive(false);
    auto& scenery = *engine::Copy(*source, &core.Rig()).GetBelow<ActionPhaseBGMainGameController>();
    scenery.perfectImg->SetPosition(core.perfectLine->Position());
    core.OnTileHit_PointerDown += {scenery, [&](TileBase& tile, engine::Vec3 place) {
                                       scenery.NoteTouched(core.cam->WorldToScreen(place), tile.globalIndex, false);
                                   }};
}
AT_LOAD(engine::AddScriptCommand("scenery", &ShowScenery));

}  // namespace
}  // namespace game
