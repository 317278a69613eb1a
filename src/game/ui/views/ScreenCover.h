#pragma once

namespace game {

// What can lie over the screen, or is about to.
enum class Cover {
    ScenePopup,   // of the scene stack
    SceneChange,  // the stack is busy, or its loading shield is up
    ComingPopup,  // is being made
    ShownPopup,
    OpenPopup,     // shown, or below another one
    WaitingPopup,  // in the queue of this scene
    Screen,
    Overlay
};

// Whether one of them does. Whoever comes by itself names those that it gives way to. `besides` is a popup that does
// not count.
bool IsCoveredBy(std::initializer_list<Cover> covers, std::string_view besides = "");

// No popup is shown, being made or waiting.
bool IsFreeOfPopups();

}  // namespace game
