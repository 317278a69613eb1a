// "do event SongSpin 2" puts an event's banner on the home list, in that order; "do event SongSpin off" ends it.
// "do action JSON" runs an action, written with single quotes.
#include "engine/base/text/Text.h"
#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/liveops/events/EventService.h"

namespace game {

namespace {

void SwitchEvent(std::span<const std::string> words) {
    for (const EventName name :
         {EventName::LavaQuest, EventName::MilestoneReward, EventName::SongSpin, EventName::SongRace}) {
        if (words.size() != 2 || words[0] != engine::KeyToText(name)) continue;
        EventService& events = EventService::Instance();
        return words[1] == "off" ? events.Unregister(name) : events.RegisterBanner(name, engine::NumberIn(words[1]));
    }
    throw std::invalid_argument("do event NAME ORDER|off");
}

void RunAction(std::span<const std::string> words) {
    const auto noting = [](const char* outcome) { return [outcome] { engine::TheJournal().Note("action", outcome); }; };
    ActionSystem::ExecuteAction(engine::Replace(engine::Join(words, " "), "'", "\""), noting("succeeded"),
                                noting("failed"));
}

AT_LOAD(engine::AddScriptCommand("event", &SwitchEvent) && engine::AddScriptCommand("action", &RunAction));

}  // namespace

}  // namespace game
