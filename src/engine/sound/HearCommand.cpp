// For play scripts, without a window: "do hear 2 0.01 0.2" listens for 2 seconds, in which it has to be so loud. The
// root of the mean square is 0 for silence and 0.7 for a full tone. "do hear 2 0" wants silence.
#include "engine/base/text/ParseNumber.h"
#include "engine/host/ScriptCommands.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

double Number(const std::string& word) {
    if (const auto number = ParseNumber<double>(word)) return *number;
    throw std::invalid_argument("do hear SECONDS LEAST [MOST]");
}

void Hear(std::span<const std::string> words) {
    if (words.size() < 2 || words.size() > 3) throw std::invalid_argument("do hear SECONDS LEAST [MOST]");
    const double seconds = Number(words[0]), least = Number(words[1]);
    const double most = words.size() > 2 ? Number(words[2]) : least;
    const double end = TheClock().unscaledTime + seconds;
    TheSound().Listen();
    ScriptWaitsUntil("it does not end", seconds + 1, [=] {
        if (TheClock().unscaledTime < end) return false;
        const float loud = TheSound().StopListening();
        if (loud < least || loud > most) throw std::runtime_error("it is " + std::to_string(loud));
        return true;
    });
}
AT_LOAD(AddScriptCommand("hear", &Hear));

}  // namespace
}  // namespace engine
