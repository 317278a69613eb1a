#pragma once

namespace game {

enum class LoadingStatus : int { Idle = 0, Loading = 1, Error = 2, Loaded = 3 };

}  // namespace game
