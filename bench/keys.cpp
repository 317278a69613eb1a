// bench_keys JOURNAL: presses the lanes' keys in a play that is under way in a window, and tells how soon they are
// judged. It does so with xdotool's library: xdotool itself first asks the display this and that, which takes up to
// some milliseconds.
#include <X11/Xlib.h>
#include <X11/keysym.h>
#include <dlfcn.h>
#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <random>
#include <string>
#include <thread>
#include <vector>

using namespace std::chrono;

namespace {

constexpr int kPresses = 300;
constexpr KeySym kKeys[] = {XK_d, XK_f, XK_j, XK_k};
constexpr milliseconds kPatience(200);

bool IsJudged(std::ifstream& journal, steady_clock::time_point until) {
    for (std::string line; steady_clock::now() < until;) {
        if (!std::getline(journal, line)) {
            journal.clear();
            std::this_thread::sleep_for(microseconds(50));
        } else if (line.find(" touch ") != line.npos && line.find("PointerDown") != line.npos) {
            return true;
        }
    }
    return false;
}

}  // namespace

int main(int, char** arguments) {
    Display* display = XOpenDisplay(nullptr);
    void* library = dlopen("libXtst.so.6", RTLD_NOW);
    void* found = library ? dlsym(library, "XTestFakeKeyEvent") : nullptr;
    if (!display || !found) return fmt::print("keys cannot be pressed here\n"), 1;
    const auto press = reinterpret_cast<int (*)(Display*, unsigned, int, unsigned long)>(found);
    const auto send = [&](int i, bool isDown) {
        press(display, XKeysymToKeycode(display, kKeys[i % std::size(kKeys)]), isDown, 0);
        XFlush(display);
    };

    std::ifstream journal(arguments[1]);
    std::minstd_rand random;
    std::uniform_int_distribution<int> pause(30'000, 90'000);  // microseconds
    std::vector<double> took;
    for (int i = 0; i < kPresses; ++i) {
        journal.seekg(0, std::ios::end);
        const auto pressed = steady_clock::now();
        send(i, true);
        if (IsJudged(journal, pressed + kPatience))
            took.push_back(duration<double, std::milli>(steady_clock::now() - pressed).count());
        send(i, false);
        std::this_thread::sleep_for(microseconds(pause(random)));
    }
    std::ranges::sort(took);
    if (took.size() < kPresses * 0.9) return fmt::print("only {} keys of {} were judged\n", took.size(), kPresses), 1;
    fmt::print("a key is judged after {:.1f} ms, 90 % within {:.1f} ms (wanted: 10)\n", took[took.size() / 2],
               took[took.size() * 9 / 10]);
}
