// For play scripts: after "do disk full" no file can grow, as on a full disk, until "do disk free".
#include <sys/resource.h>
#include <csignal>

#include "engine/host/ScriptCommands.h"

namespace engine {
namespace {

void Disk(std::span<const std::string> words) {
    if (words.size() != 1 || (words[0] != "full" && words[0] != "free"))
        throw std::invalid_argument("do disk full|free");
    std::signal(SIGXFSZ, SIG_IGN);  // it would end the game
    rlimit size{};
    getrlimit(RLIMIT_FSIZE, &size);
    size.rlim_cur = words[0] == "full" ? 0 : size.rlim_max;
    setrlimit(RLIMIT_FSIZE, &size);
}
AT_LOAD(AddScriptCommand("disk", &Disk));

}  // namespace
}  // namespace engine
