#include <cstdio>
#include <filesystem>

#include "engine/host/Host.h"
#include "game/safemode/kit/SmallGames.h"

using game::safemode::SmallGames;

constexpr const char* kFirstScene = "IntroScene";
constexpr const char* kAfterIntro = "ScenesManager";  // the scene stack, which opens all others

// The engine's options, and two of the game: --song NAME plays a song at once, --game NAME opens a small game.
std::string TakeOption(std::vector<char*>& arguments, std::string_view option) {
    const auto found = std::ranges::find(arguments, option, [](const char* one) { return std::string_view(one); });
    if (found == arguments.end() || std::next(found) == arguments.end()) return "";
    std::string value = *std::next(found);
    arguments.erase(found, found + 2);
    return value;
}

engine::HostOptions ReadOptions(std::vector<char*> arguments) {
    const std::string song = TakeOption(arguments, "--song"), game = TakeOption(arguments, "--game");
    if (!game.empty() && !SmallGames::IsKnown(game)) {
        throw std::runtime_error("there is no small game " + game + "; there are: " + SmallGames::Names());
    }
    auto options = engine::HostOptions::FromCommandLine(arguments);
    if (!song.empty()) options.settings.emplace_back("song", song);
    if (!game.empty()) options.settings.emplace_back("game", game);
    if (options.scene.empty()) options.scene = song.empty() && game.empty() ? kFirstScene : kAfterIntro;
    options.EnterProjectFolder();
    if (!song.empty() && !std::filesystem::exists("resources/songs/" + song + ".song")) {
        throw std::runtime_error("there is no song " + song + "; the names are in resources/songs/songs.json");
    }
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
