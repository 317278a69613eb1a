#pragma once
#include "engine/base/events/Event.h"

namespace engine {

// The application as the game sees it. The host acts on it between frames.
struct App {
    bool paused = false;  // no frame runs then, and all is silent
    bool over = false;
    int exitCode = 0;
    bool hasKeyboard = false;     // a keyboard and a mouse, which come with a window
    int frameRate = 0;            // that the game wants; 0: the display's
    void Quit() { over = true; }  // after this frame: first a pause, then OnAppQuit

    Event<bool> pausing;  // for code that is no component: those have OnAppPaused
    Event<> focusLost;    // the keyboard went to another window; the game is still seen and runs on
    Event<> quitting;
    Event<> lowMemory;  // the system asks for some back
};

App& TheApp();

}  // namespace engine
