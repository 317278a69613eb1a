// What the remote console offers.
#include "engine/base/text/ParseNumber.h"
#include "game/ads/AdHelper.h"
#include "game/devtools/console/RemoteConsole.h"
#include "game/devtools/panel/info/FPS.h"
#include "game/legacy/OlderPlayHooks.h"

namespace game {
namespace {

using Arguments = RemoteConsole::Arguments;

void SetGameSpeed(Arguments words) {
    if (words.size() != 1) {
        return RemoteConsole::Log("Wrong command format, ONE float argument is expected in this command");
    }
    const auto speed = engine::ParseNumber<float>(words[0]);
    if (!speed) return RemoteConsole::Log("Wrong float format, some example: 0.01, 0.005, 1.5, 2.8");
    RemoteConsole::Log("Setting game speed to " + words[0]);
    OlderPlayHooks::GMSetGameSpeed(*speed);
}

void SetGameAutoPlay(Arguments words) {
    if (words.size() != 1) {
        return RemoteConsole::Log("Wrong command format, ONE integer argument is expected in this command");
    }
    const auto on = engine::ParseNumber<int>(words[0]);
    if (!on) return RemoteConsole::Log("Wrong argument format, use 0 for false, any other value for true");
    OlderPlayHooks::GMSetAutoPlay(*on != 0);
}

void CallAds(const char* said) {
    AdHelper::StartCoroutine_ShowFullAds("");
    RemoteConsole::Log(said);
}

void IncreaseAchievementProperty(Arguments words) {  // there are no achievements
    if (words.size() != 2) return RemoteConsole::Log("Wrong command format, need 1 id and 1 value as integer");
    if (engine::ParseNumber<int>(words[1])) RemoteConsole::Log("Increasing achievement property by " + words[1]);
}

}  // namespace

void RegisterGMCommands() {
    const auto add = &RemoteConsole::RegisterCommand;
    add("set gamespeed", "Set tiles running speed, received only 1 float argument ", &SetGameSpeed);
    add("set gameautoplay", "", &SetGameAutoPlay);
    add("load ads", "Preload ads", [](Arguments) { CallAds("Load ads called"); });
    add("show ads", "Show loaded ads", [](Arguments) { CallAds("Show ads called"); });
    add("show fps", "Display current FPS", [](Arguments) {
        FPS::SetVisible(true);
        RemoteConsole::Log("FPS is shown");
    });
    add("hide fps", "Hide current FPS", [](Arguments) {
        FPS::SetVisible(false);
        RemoteConsole::Log("FPS is hidden");
    });
    add("increase achievementproperty", "Increase achievement property", &IncreaseAchievementProperty);
}

}  // namespace game
