// The right time, as every web server writes it into its answers. It stays right while a player turns the phone's
// calendar: the setting servers.clock_ahead says by how many seconds it then differs.
#include "engine/base/DateTime.h"
#include "engine/files/Settings.h"
#include "platform/servers/Routes.h"

namespace platform::servers {
namespace {

Answer TellTime(const Request&) {
    const double ahead = engine::TheSettings().Float("servers.clock_ahead");
    const engine::DateTime now = engine::DateTime::UtcNow() + engine::TimeSpan::FromSeconds(ahead);
    return {200, {{"date", now.ToText("R")}}, ""};
}

const bool added = AddRoute("HEAD", "/time", &TellTime);

}  // namespace
}  // namespace platform::servers
