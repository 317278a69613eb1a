#include "engine/host/HostOptions.h"

#include <filesystem>

namespace engine {
namespace {

constexpr const char* kHelp =
    "./run [--song NAME | --game NAME] [--headless] [--script FILE] [--log FILE] [--scene NAME] [--data DIR]\n"
    "      [--set NAME=VALUE]...\n"
    "  --song      plays this song at once; the names are in resources/songs/songs.json\n"
    "  --game      opens this small game at once; an unknown name lists them\n"
    "  --headless  without a window, as fast as it goes\n"
    "  --script    plays what FILE says\n"
    "  --log       writes a line to FILE for all that happens\n"
    "  --scene     opens this scene first\n"
    "  --data      keeps what is saved in DIR\n"
    "  --set       a setting, as in resources/settings.json, or a fact of the phone: --set phone.network=None";

}  // namespace

const char* HostOptions::Help() { return kHelp; }

void HostOptions::EnterProjectFolder() {
    namespace fs = std::filesystem;
    for (std::string* path : {&script, &log, &data}) {
        if (!path->empty()) *path = fs::absolute(*path);
    }
    const fs::path program = fs::canonical("/proc/self/exe");
    for (fs::path folder = program.parent_path(); folder.has_relative_path(); folder = folder.parent_path()) {
        if (fs::exists(folder / "resources/settings.json")) return fs::current_path(folder);
    }
    throw std::runtime_error("there is no folder with resources above " + program.string());
}

HostOptions HostOptions::FromCommandLine(std::span<char* const> arguments) {
    HostOptions options;
    const std::pair<std::string_view, std::string*> texts[] = {
        {"--script", &options.script}, {"--log", &options.log}, {"--scene", &options.scene}, {"--data", &options.data}};
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        if (name == "--headless") {
            options.headless = true;
            continue;
        }
        const auto known = std::find_if(std::begin(texts), std::end(texts), [&](auto& t) { return t.first == name; });
        if (i + 1 == arguments.size() || (known == std::end(texts) && name != "--set")) throw std::runtime_error(kHelp);
        const std::string value = arguments[++i];
        if (known != std::end(texts)) {
            *known->second = value;
        } else {
            const std::size_t middle = value.find('=');
            if (middle == value.npos) throw std::runtime_error(kHelp);
            options.settings.emplace_back(value.substr(0, middle), value.substr(middle + 1));
        }
    }
    return options;
}

}  // namespace engine
