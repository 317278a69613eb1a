#include "game/ui/images/LoadABScene.h"

namespace game {

void LoadABScene::StaLoadrt() {
    Request<AssetBundle>([](const std::shared_ptr<AssetBundle>&) {});
}

}  // namespace game
