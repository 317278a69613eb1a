#include "game/session/tutorials/first/NewTutorialController.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/tiles/start/TileStart.h"

namespace game {

const TileStart& NewTutorialController::Load(const std::string& path) {
    return *engine::TheAssets().Load<engine::Template>(path)->Root().Get<TileStart>();
}

}  // namespace game
