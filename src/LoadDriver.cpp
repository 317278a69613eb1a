#include <dlfcn.h>
#include <unistd.h>

#include <algorithm>
#include <string_view>
#include <thread>

// Without a graphics card software draws, and to load that takes longer than all else before the first picture. So it
// begins before everything else, beside it. Where it is not found, nothing is lost but that time.
[[gnu::constructor(101)]] static void LoadDriver(int count, char** arguments, char**) {
    const auto opensNoWindow = [](std::string_view option) { return option == "--headless" || option == "--help"; };
    if (std::any_of(arguments, arguments + count, opensNoWindow) || ::access("/dev/dri", F_OK) == 0) return;
    std::thread([] { ::dlopen(SOFTWARE_DRIVER, RTLD_NOW | RTLD_GLOBAL); }).detach();
}
