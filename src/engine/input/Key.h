#pragma once
#include "engine/base/types/Type.h"

namespace engine {

// Keys by their place on a keyboard (numbered as USB keyboards do), then the buttons of a mouse.
// clang-format off
enum class Key : std::uint16_t {
    None = 0,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit1 = 30, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
    Enter = 40, Escape, Backspace, Tab, Space,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Home = 74, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    LeftControl = 224, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand,
    MouseLeft = 300, MouseRight, MouseMiddle
};
// clang-format on
DESCRIBED_ENUM(Key, None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Digit1, Digit2,
               Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0, Enter, Escape, Backspace, Tab, Space, F1,
               F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Home, PageUp, Delete, End, PageDown, Right, Left, Down,
               Up, LeftControl, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand,
               MouseLeft, MouseRight, MouseMiddle)

// What the phone calls the back key.
inline constexpr Key kBackKey = Key::Escape;

}  // namespace engine
