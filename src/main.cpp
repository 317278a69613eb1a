#include <cstdio>

#include "engine/host/Host.h"

constexpr const char* kFirstScene = "Sample";

int main(int count, char** arguments) {
    try {
        auto options = engine::HostOptions::FromCommandLine({arguments + 1, arguments + count});
        if (options.scene.empty()) options.scene = kFirstScene;
        engine::Host host(std::move(options));
        return host.Run();
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 2;
    }
}
