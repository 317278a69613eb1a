#pragma once
#include "engine/base/Prelude.h"

namespace engine {

struct HostOptions {
    bool headless = false;
    std::string scene{};                                          // the first one
    std::string script{};                                         // a file to play
    std::string log{};                                            // a file for all that happens
    std::string data{};                                           // where what is saved lives; empty: the usual place
    std::vector<std::pair<std::string, std::string>> settings{};  // names and values

    // Makes its paths absolute and the folder with the resources, found from the program's own place, the current one.
    void EnterProjectFolder();

    static const char* Help();
    // Throws, with a help, for what it does not know.
    static HostOptions FromCommandLine(std::span<char* const> arguments);
};

}  // namespace engine
