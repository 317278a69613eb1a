#pragma once

namespace game {

enum class ButtonPlayType : int { Unlock = 0, Ads = 1, Lock = 2 };

}  // namespace game
