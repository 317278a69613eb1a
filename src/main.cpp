#include <cstdio>

#include "engine/host/Host.h"

constexpr const char* kFirstScene = "IntroScene";
constexpr const char* kAfterIntro = "ScenesManager";  // the scene stack, which opens all others

// The engine's options, and one of the game: --song NAME plays a song at once.
engine::HostOptions ReadOptions(std::vector<char*> arguments) {
    std::string song;
    for (std::size_t i = 0; i + 1 < arguments.size(); ++i) {
        if (std::string_view(arguments[i]) != "--song") continue;
        song = arguments[i + 1];
        arguments.erase(arguments.begin() + static_cast<std::ptrdiff_t>(i),
                        arguments.begin() + static_cast<std::ptrdiff_t>(i) + 2);
        break;
    }
    auto options = engine::HostOptions::FromCommandLine(arguments);
    if (!song.empty()) options.settings.emplace_back("song", song);
    if (options.scene.empty()) options.scene = song.empty() ? kFirstScene : kAfterIntro;
    options.EnterProjectFolder();
    return options;
}

int main(int count, char** arguments) {
    if (count == 2 && std::string_view(arguments[1]) == "--help") {
        std::puts(engine::HostOptions::Help());
        return 0;
    }
    try {
        engine::Host host(ReadOptions({arguments + 1, arguments + count}));
        return host.Run();
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 2;
    }
}
