#pragma once

namespace game {

inline constexpr int kStars = 3;  // of a song; then come as many crowns

}  // namespace game
