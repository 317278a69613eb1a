#include "engine/host/Window.h"

#include <SDL.h>

#include <thread>

#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Screen.h"
#include "engine/files/Resources.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "engine/input/Input.h"

#include <SDL_syswm.h>  // last: X11 makes macros of common words

namespace engine {
namespace {

constexpr int kLeastSide = 240;
PerRun<bool> wantsFullscreen;

struct SdlError : std::runtime_error {
    explicit SdlError(const char* what) : std::runtime_error(std::string(what) + ": " + SDL_GetError()) {}
};

Rect ToRect(const SDL_Rect& rect) {
    return {static_cast<float>(rect.x), static_cast<float>(rect.y), static_cast<float>(rect.w),
            static_cast<float>(rect.h)};
}

// What the desktop's bars leave of a display, or of the first one when that has been switched off.
Rect FreePart(int display) {
    SDL_Rect free{0, 0, 1280, 800};
    SDL_GetDisplayUsableBounds(display, &free);
    return SDL_RectEmpty(&free) && display != 0 ? FreePart(0) : ToRect(free);
}

// As large as that allows, in the phone's shape.
Vec2 WindowSize(Vec2 phone, const Rect& free) {
    return glm::round(phone * std::min({0.92f * free.height / phone.y, 0.92f * free.width / phone.x, 1.0f}));
}

// Without title bar and borders, like all that SDL says of it.
Rect PlaceOf(SDL_Window* window) {
    SDL_Rect place;
    SDL_GetWindowPosition(window, &place.x, &place.y);
    SDL_GetWindowSize(window, &place.w, &place.h);
    return ToRect(place);
}

// Maximised or in full screen, also in that which a key of the desktop brings: SDL 2 tells only of the game's own. Some
// desktops can spread that over several displays.
bool FillsDisplay(SDL_Window* window) {
    if (SDL_GetWindowFlags(window) & (SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MAXIMIZED)) return true;
    SDL_Rect bounds{};
    SDL_GetDisplayBounds(std::max(SDL_GetWindowDisplayIndex(window), 0), &bounds);
    const Rect place = PlaceOf(window), display = ToRect(bounds);
    return place.x <= display.x && place.y <= display.y && place.Right() >= display.Right() &&
           place.Top() >= display.Top();
}

Bool NoteSize(Display*, XEvent* event, XPointer size) {
    const XConfigureEvent& said = event->xconfigure;
    if (event->type == ConfigureNotify) *reinterpret_cast<SDL_Point*>(size) = {said.width, said.height};
    return False;  // SDL is to see it, too
}
// A window manager that tiles answers with the size that a window had, whatever is asked for. SDL 2.26 believes that it
// was given: what is drawn and clicked would lie elsewhere than what is seen.
void AcceptSize(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
    SDL_Point given{};
    XEvent event;
    XCheckIfEvent(info.info.x11.display, &event, &NoteSize, reinterpret_cast<XPointer>(&given));
    if (given.x > 0) SDL_SetWindowSize(window, given.x, given.y);
}

Rect Middle(SDL_Window* window, Vec2 phone, const Rect& free) {
    int title = 0;
    SDL_GetWindowBordersSize(window, &title, nullptr, nullptr, nullptr);
    const Vec2 size = WindowSize(phone, free);
    const Vec2 corner = glm::floor(free.Center() - (size - Vec2(0, title)) * 0.5f);
    return {corner.x, corner.y, size.x, size.y};
}

void SetIcon(SDL_Window* window) {
    const auto file = TheResources().Find("pictures/marks/noctavia", ".png");
    auto icon = file ? Pixels::Load(*file) : std::nullopt;
    if (!icon) return;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon->rgba.data(), icon->width, icon->height, 32,
                                                              icon->width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

void ShowPlain(SDL_Window* window, Color color) {
    TheGpu().Aim(nullptr);
    TheGpu().Fill(color);
    SDL_GL_SwapWindow(window);
}

// Whether a window still holds its picture after it was shown. OpenGL does not promise that, but where software draws
// for X11 it copies the picture, which then stays.
bool KeepsPicture(SDL_Window* window) {
    if (!TheGpu().IsSoftware() || std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return false;
    constexpr Color kNearlyBlack{3 / 255.0f, 2 / 255.0f, 4 / 255.0f, 1};  // nobody sees a flash
    ShowPlain(window, kNearlyBlack);
    return TheGpu().WindowHolds(kNearlyBlack);
}

}  // namespace

Window::Window(WindowKind kind) : kind_(kind) {
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is not a mouse, too
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // or what is composed comes in pieces
    // Wayland second: there no window chooses its place, learns that it is minimised, or has a title bar on GNOME.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, kind == WindowKind::Seen ? "x11,wayland,KMSDRM" : "offscreen");
    // Outside a desktop's session there is no bus, and SDL would look long for a program that starts one.
    if (!std::getenv("XDG_RUNTIME_DIR")) ::setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 0);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw SdlError("no display, but there is --headless");
    try {
        Open();
    } catch (...) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw;
    }
}

void Window::Open() {
    const bool seen = kind_ == WindowKind::Seen;
    phone_ = stands_.phone = TheScreen().Size();
    const Vec2 size = seen ? WindowSize(phone_, FreePart(0)) : Vec2(16);
    Gpu::AskForContext();
    const unsigned flags =
        SDL_WINDOW_OPENGL | (seen ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN);
    window_ = SDL_CreateWindow("Noctavia", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.x),
                               static_cast<int>(size.y), flags);
    if (window_) context_ = SDL_GL_CreateContext(window_);
    if (!context_) {
        const SdlError error("no OpenGL ES 3");
        if (window_) SDL_DestroyWindow(window_);
        throw error;
    }
    SDL_GL_SetSwapInterval(seen ? 1 : 0);
    if (seen) {
        SDL_StopTextInput();  // it begins with it
        SDL_SetWindowMinimumSize(window_, kLeastSide, kLeastSide);
        SetIcon(window_);
    }
    Fit();
    TheGpu().Start();
    TheDrawing().windowKeeps = seen && KeepsPicture(window_);
}

Window::~Window() {
    TheGpu().Stop();
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::SetFullscreen(bool on) { *wantsFullscreen = on; }
bool Window::WantsFullscreen() { return *wantsFullscreen; }

void Window::Fit() {
    Screen& screen = TheScreen();
    const Vec2 phone = screen.Size();
    if (kind_ == WindowKind::Unseen) {
        screen.shown = {0, 0, phone.x, phone.y};
        return;
    }
    phone_ = phone;
    // A window that cannot move would reach beyond the display when it lies across.
    const bool canMove = std::string_view(SDL_GetCurrentVideoDriver()) != "wayland";
    const bool fullscreen = *wantsFullscreen || (!canMove && phone.x > phone.y);
    if (std::exchange(fullscreen_, fullscreen) != fullscreen) {
        SDL_SetWindowFullscreen(window_, fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
        wasFullscreen_ = true;
    } else if (isStill_ && !FillsDisplay(window_)) {
        Place();
    }
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    const Vec2 window(width, height);
    const Vec2 size = phone * std::min(window.x / phone.x, window.y / phone.y);
    const Vec2 corner = glm::round((window - size) * 0.5f);
    screen.shown = {corner.x, corner.y, std::round(size.x), std::round(size.y)};
}

// A turned window goes into the middle of its display. When the phone turns back, it stands where it was before, and
// likewise after full screen: SDL may return it from there too low by its title bar.
void Window::Place() {
    const bool isTurned = phone_ != stands_.phone;
    if (!std::exchange(wasFullscreen_, false)) {
        stands_.place = PlaceOf(window_);
        if (!isTurned) return;
    }
    const Stand last = isTurned ? std::exchange(before_, phone_ == before_.phone ? Stand{} : stands_) : stands_;
    const Rect& old = last.place;
    const Rect free = FreePart(std::max(SDL_GetWindowDisplayIndex(window_), 0));  // it may be on another one by now
    const bool fits = free.Contains(old.Center()) && old.width <= free.width && old.height <= free.height;
    stands_ = {phone_, phone_ == last.phone && fits ? old : Middle(window_, phone_, free)};
    SDL_SetWindowSize(window_, static_cast<int>(stands_.place.width), static_cast<int>(stands_.place.height));
    SDL_SetWindowPosition(window_, static_cast<int>(stands_.place.x), static_cast<int>(stands_.place.y));
    AcceptSize(window_);
    if (isTurned) {  // or the last picture would stand in a corner, beside white, until the next one is painted
        for (int i = 0; i < 2; ++i) ShowPlain(window_, {0, 0, 0, 1});  // the first one still has the old size
        TheDrawing().Invalidate();
    }
}

// Not by SDL_GetWindowDisplayMode: that tells of the mode which the window would take if it filled the display.
int Window::RefreshRate() const {
    SDL_DisplayMode mode;
    const int display = std::max(SDL_GetWindowDisplayIndex(window_), 0);
    const bool known = SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0;
    return known ? mode.refresh_rate : 60;
}

Vec2 Window::ToScreen(float x, float y) const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    const Rect shown = TheScreen().shown;
    const Vec2 at(x * static_cast<float>(width), (1 - y) * static_cast<float>(height));
    return (at - Vec2(shown.x, shown.y)) / Vec2(shown.width, shown.height) * phone_;
}

Vec2 Window::ToWindow(Vec2 screen) const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    const Rect shown = TheScreen().shown;
    const Vec2 at = Vec2(shown.x, shown.y) + screen / phone_ * Vec2(shown.width, shown.height);
    return {at.x / static_cast<float>(width), 1 - at.y / static_cast<float>(height)};
}

static bool SomethingWasPressed() {
    return SDL_HasEvents(SDL_KEYDOWN, SDL_KEYUP) || SDL_HasEvents(SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP) ||
           SDL_HasEvents(SDL_FINGERDOWN, SDL_FINGERUP);
}
bool Window::Show() {
    using namespace std::chrono_literals;
    while (!TheGpu().HasPainted(500us)) {
        SDL_PumpEvents();
        if (SomethingWasPressed()) return false;
    }
    SDL_GL_SwapWindow(window_);
    return true;
}
bool Window::WaitForPress(std::chrono::steady_clock::time_point end) {
    using std::chrono::milliseconds;
    for (;;) {
        const auto left = std::chrono::duration_cast<milliseconds>(end - std::chrono::steady_clock::now());
        if (left.count() < 1 || !SDL_WaitEventTimeout(nullptr, static_cast<int>(left.count()))) break;
        if (SomethingWasPressed()) return true;
        std::this_thread::sleep_for(milliseconds(1));  // a mouse that moves, say, can wait
        SDL_PumpEvents();
    }
    std::this_thread::sleep_until(end);
    return false;
}

// Not by SDL_PollEvent: it stops at a sentinel that the last wait left in the queue, and a press behind that would be
// taken a frame later.
void Window::TakeEvents() {
    if (kind_ == WindowKind::Seen) LetType();
    isStill_ = true;
    SDL_Event event;
    if (hidden_ && SDL_WaitEventTimeout(&event, 100)) Take(event);
    SDL_PumpEvents();
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0) Take(event);
}

void Window::LetType() {
    const Input& input = TheInput();
    if (const int taker = input.TextTaker(); taker != textTaker_) {
        if (textTaker_ != 0) SDL_StopTextInput();  // what another field has composed goes
        if (taker != 0) SDL_StartTextInput();
        textTaker_ = taker;
    }
    if (textTaker_ == 0) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window_, &width, &height);
    const Vec2 size(width, height), upperLeft = glm::round(ToWindow({input.caret.x, input.caret.Top()}) * size),
                                    lowerRight = glm::round(ToWindow({input.caret.Right(), input.caret.y}) * size);
    const Rect caret{upperLeft.x, upperLeft.y, lowerRight.x - upperLeft.x, lowerRight.y - upperLeft.y};
    if (std::exchange(caret_, caret) == caret) return;
    const SDL_Rect place{static_cast<int>(caret.x), static_cast<int>(caret.y), static_cast<int>(caret.width),
                         static_cast<int>(caret.height)};
    SDL_SetTextInputRect(&place);
}

// When the compositor takes the fingers for a gesture of its own, SDL tells nobody. Only when the same finger comes
// down again does it let it go up first, with the pressure and at the moment of the new touch. A finger that has lifted
// has no pressure, or never comes back under its number; two thumbs that take turns within a frame are such fingers.
static bool WasLost(const SDL_TouchFingerEvent& up) {
    SDL_Event next;
    return up.pressure > 0 && SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_FINGERDOWN, SDL_FINGERDOWN) > 0 &&
           next.tfinger.touchId == up.touchId && next.tfinger.fingerId == up.fingerId;
}

void Window::Take(const SDL_Event& event) {
    Input& input = TheInput();
    const auto mouse = [&](int x, int y) {
        int width = 1, height = 1;
        SDL_GetWindowSize(window_, &width, &height);
        return ToScreen(static_cast<float>(x) / static_cast<float>(width),
                        static_cast<float>(y) / static_cast<float>(height));
    };
    const auto down = [&](FingerSource source, Vec2 at) {
        const bool onScreen = at.x >= 0 && at.y >= 0 && at.x < phone_.x && at.y < phone_.y;
        if (onScreen) input.ReportDown(source, at);  // not on the bars
    };
    switch (event.type) {
        case SDL_QUIT: closeAsked_ = true; break;
        case SDL_APP_LOWMEMORY: TheApp().lowMemory(); break;
        case SDL_WINDOWEVENT:
            isStill_ = false;
            switch (event.window.event) {
                case SDL_WINDOWEVENT_MINIMIZED:
                case SDL_WINDOWEVENT_HIDDEN: hidden_ = true; break;
                case SDL_WINDOWEVENT_RESTORED:
                case SDL_WINDOWEVENT_SHOWN: hidden_ = false; break;
                case SDL_WINDOWEVENT_FOCUS_LOST: TheApp().focusLost(); break;
                case SDL_WINDOWEVENT_EXPOSED: TheDrawing().Invalidate(); break;
                case SDL_WINDOWEVENT_DISPLAY_CHANGED: TheDevice().refreshRate = RefreshRate(); break;
                case SDL_WINDOWEVENT_SIZE_CHANGED:
                    Fit();
                    TheDrawing().Invalidate();  // as a new size brings a new buffer
                    break;
            }
            break;
        case SDL_FINGERDOWN:
            down({FingerSource::Is::Screen, event.tfinger.fingerId}, ToScreen(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_FINGERMOTION:
            input.ReportMove({FingerSource::Is::Screen, event.tfinger.fingerId},
                             ToScreen(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_FINGERUP: {
            const FingerSource finger{FingerSource::Is::Screen, event.tfinger.fingerId};
            if (WasLost(event.tfinger)) input.ReportLost(finger);
            else input.ReportUp(finger);
            break;
        }
        case SDL_MOUSEMOTION: {
            const Vec2 at = mouse(event.motion.x, event.motion.y);
            input.ReportMouse(at);
            input.ReportMove({}, at);
            break;
        }
        case SDL_MOUSEWHEEL: input.ReportWheel({event.wheel.preciseX, -event.wheel.preciseY}); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            const bool pressed = event.type == SDL_MOUSEBUTTONDOWN;
            if (event.button.button == SDL_BUTTON_RIGHT) input.ReportKey(Key::MouseRight, pressed);
            if (event.button.button == SDL_BUTTON_MIDDLE) input.ReportKey(Key::MouseMiddle, pressed);
            if (event.button.button != SDL_BUTTON_LEFT) break;
            if (pressed) down({}, mouse(event.button.x, event.button.y));
            else input.ReportUp({});
            break;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            const auto key = event.key.keysym.scancode;
            if (key < static_cast<int>(Key::MouseLeft))
                input.ReportKey(static_cast<Key>(key), event.type == SDL_KEYDOWN);
            break;
        }
        case SDL_TEXTINPUT: input.ReportText(event.text.text); break;
        case SDL_TEXTEDITING: input.ReportComposing(event.edit.text); break;
        case SDL_TEXTEDITING_EXT:
            input.ReportComposing(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
    }
}

}  // namespace engine
