// Every web server writes the right time into its answers.
#include "engine/base/DateTime.h"
#include "platform/servers/Routes.h"

namespace platform::servers {
namespace {

Answer TellTime(const Request&) { return {200, {{"date", RightTime().ToText("R")}}, ""}; }

AT_LOAD(AddRoute("HEAD", "/time", &TellTime));

}  // namespace
}  // namespace platform::servers
