// Shortens the way of play scripts through the lava quest:
//
//     do lava songs 14              so many songs were started before, and the next screen offers the quest
//     do lava record "{'CurrentMilestone': 4}"     changes what it keeps
//     do lava result 3              the song of the next leap ends with so many stars; the lake opens anew
//     do lava open                  by its banner's way
#include "engine/base/json/Json.h"
#include "engine/host/ScriptCommands.h"
#include "game/app/SceneManager.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/player/GlobalService.h"

namespace game {
namespace {

void EndSong(LavaQuestService& quest, int stars) {
    quest.OnScreenFirstEntered();
    GlobalService::Instance().SetSongToPlay(quest.GetCurrentSong(quest.CurrentModel().CurrentMilestone), "",
                                            GAME_PLAY_MODE::LAVA_QUEST, "script");
    quest.BeginSong();
    EventSongResultSignal signal;
    signal.ResultContext.Star = stars;
    FindGameService<SignalBus>()->Fire(signal);
}

void DriveLavaQuest(std::span<const std::string> words) {
    auto* quest = FindGameService<LavaQuestService>();
    if (!quest) throw std::runtime_error("the game has no lava quest");
    const std::string value = words.size() > 1 ? words[1] : "";
    if (words[0] == "songs") {
        quest->ChangeModel([&](LavaQuestModel& model) { model.CountSongStart = engine::NumberIn(value); });
        GlobalService::SetCountSongStart(engine::NumberIn(value));
    } else if (words[0] == "record") {
        std::string json = value;
        std::ranges::replace(json, '\'', '"');
        quest->ChangeModel([&](LavaQuestModel& model) { engine::ReadJson(model, json, {.extendLists = false}); });
    } else if (words[0] == "result") {
        EndSong(*quest, engine::NumberIn(value));
        if (SceneManager::CurrentScene() == Scenes::LavaQuest) quest->ReloadLavaQuestScene();
        else quest->OpenLavaQuestScene();
    } else if (words[0] == "open") {
        quest->OpenLavaQuestScene();
    } else {
        throw std::invalid_argument("do lava songs|record|result|open");
    }
}

AT_LOAD(engine::AddScriptCommand("lava", &DriveLavaQuest));

}  // namespace
}  // namespace game
