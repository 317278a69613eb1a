#include <cstdio>

#include "engine/host/Host.h"

int main(int count, char** arguments) {
    try {
        engine::Host host(engine::HostOptions::FromCommandLine({arguments + 1, arguments + count}));
        return host.Run();
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 2;
    }
}
