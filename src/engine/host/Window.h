#pragma once
#include <chrono>

#include "engine/base/math/Math.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

enum class WindowKind : bool { Seen, Unseen };

// Shows the phone's screen, scaled and with bars, and reports what happens to it. An unseen one, which needs no
// display, only lets pictures be drawn.
class Window {
public:
    explicit Window(WindowKind kind);  // throws when there can be none
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // What has happened since the last call, handed to TheInput(). Waits a little while nothing can be seen.
    void TakeEvents();
    bool WaitForPress(std::chrono::steady_clock::time_point end);  // whichever comes first; true for a press
    bool Hidden() const { return hidden_; }
    bool CloseAsked() const { return closeAsked_; }
    void Fit();  // to the phone's screen, which may have been turned
    int RefreshRate() const;
    bool Show();                         // the picture that was drawn; false when a press came before it was painted
    static void SetFullscreen(bool on);  // the game's wish for the seen window; on a phone it changes nothing
    static bool WantsFullscreen();

private:
    struct Stand {  // where it stands, and the phone's screen for which it got its size
        Vec2 phone{0};
        Rect place;
    };
    void Open();
    void Place();
    void Take(const SDL_Event& event);
    void LetType();                         // an input method comes and goes with whoever takes text
    Vec2 ToScreen(float x, float y) const;  // from the window's upper left, in parts of its size
    Vec2 ToWindow(Vec2 screen) const;       // back
    WindowKind kind_;
    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    Vec2 phone_{0};
    Stand stands_;         // while it does not fill the display
    Stand before_;         // until the phone turns back
    bool isStill_ = true;  // else its title bar may come or go with the next event
    bool hidden_ = false, closeAsked_ = false, fullscreen_ = false, wasFullscreen_ = false;
    int textTaker_ = 0;  // that of the input, as of the last frame
    Rect caret_;         // where its text stands in the window
};

}  // namespace engine
