#pragma once

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// Fires a ToastSignal for a place near the top, for those who have no signal bus at hand.
void ShowToast(std::string message, engine::Ref<engine::Sprite> icon = {});

}  // namespace game
