// For play scripts:
//
//     do newplayer        the tutorial is not done
//     do skip             it is skipped
//     do lessons 4 5      shows these pages of MusicTut, in a play that is set up
//     do practice         begins the practice on one tile there
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/tutorials/MusicalizationTut.h"
#include "game/tutorial/SkipTutorial.h"

namespace game {
namespace {

using Words = std::span<const std::string>;

GamePlaySceneController& Play() {
    auto* play = engine::TheWorld().FindAny<GamePlaySceneController>();
    if (!play || !play->startTile) throw std::runtime_error("no play is set up");
    return *play;
}

void BeNewPlayer(Words) { TheSkipTutorial().isSkipped = false; }
void Skip(Words) { TheSkipTutorial().Skip(); }

void ShowLessons(Words words) {
    std::queue<int> lessons;
    for (const std::string& word : words) lessons.push(engine::NumberIn(word));
    Play().musicalizationTut->ShowTuts(std::move(lessons), {});
}

void Practise(Words) {
    engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/tutorials/Practice"), &Play().Owner());
}

AT_LOAD(engine::AddScriptCommand("skip", &Skip) && engine::AddScriptCommand("newplayer", &BeNewPlayer) &&
        engine::AddScriptCommand("lessons", &ShowLessons) && engine::AddScriptCommand("practice", &Practise));

}  // namespace
}  // namespace game
