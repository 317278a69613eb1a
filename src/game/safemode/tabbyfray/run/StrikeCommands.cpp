// For play scripts: paws that strike everybody who comes in a run, until its scene ends.
//
//     do strike          on the beat
//     do strike 0.12     so many seconds late
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/time/Task.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/run/GruffpawBossEnemy.h"
#include "game/safemode/tabbyfray/run/RhythmCreateEnemy.h"
#include "game/safemode/tabbyfray/run/RhythmCreateMgr.h"

namespace game::tabbyfray {
namespace {

void Press(bool isLeft) {
    const engine::Key key = isLeft ? engine::Key::Left : engine::Key::Right;
    engine::TheInput().ReportKey(key, true);
    engine::TheInput().ReportKey(key, false);
}

engine::Task<> StrikeAll(float late) {
    constexpr float kBossInReach = -3;
    const std::string scene = GameConstHelper::CurSceneName();
    float bossWas = 0;
    while (GameConstHelper::CurSceneName() == scene) {
        const auto& world = engine::TheWorld();
        const auto* run = world.FindAny<RhythmCreateMgr>();
        const float due = (run ? run->Create2AtkTime() : 0) + late - engine::TheClock().delta / 2;
        for (const RhythmCreateEnemy* foe : world.FindAll<RhythmCreateEnemy>()) {
            if (foe->isDead || foe->timeCounter < due || foe->timeCounter > due + 0.1f) continue;
            Press(foe->isLeft);
            break;
        }
        const auto* boss = world.FindAny<GruffpawBossEnemy>();
        const float bossIs = boss ? boss->Owner().Position().x : 0;
        if (boss && bossIs < kBossInReach && bossWas >= kBossInReach) Press(true);
        bossWas = bossIs;
        co_await engine::NextFrame();
    }
}
void Strike(std::span<const std::string> words) { StrikeAll(words.empty() ? 0 : engine::NumberIn<float>(words[0])); }
AT_LOAD(engine::AddScriptCommand("strike", &Strike));

}  // namespace
}  // namespace game::tabbyfray
