// For play scripts: paws that press the drums' keys, a command to a bar, until the scene ends.
//
//     do drum                          whatever helps now
//     do drum strike strike rest       these first; there are move, strike, shield, rain, stars and rest
//     do drum wildly 60                anything for so many seconds, and again from the start after each end; then what
//                                      helps
#include <deque>

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/time/Task.h"
#include "game/safemode/tabbyfray/beat/PlayerFuncMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/bosses/BossStateMachine.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/enemies/BossBoomState.h"
#include "game/safemode/tabbyfray/enemies/ThrowSkill.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/panels/GoHome.h"
#include "game/safemode/tabbyfray/panels/LevelFailPanel.h"
#include "game/safemode/tabbyfray/panels/LevelWinPanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {
namespace {

using Bar = std::array<engine::Key, 4>;
constexpr std::array kDrums{engine::Key::Left, engine::Key::Right, engine::Key::Up};

Bar KeysOf(const std::string& command) {
    using enum engine::Key;
    static const std::map<std::string, Bar> kBars{{"move", {Right, Right, Left, Right}},
                                                  {"strike", {Left, Right, Left, Left}},
                                                  {"shield", {Up, Up, Left, Right}},
                                                  {"rain", {Up, Up, Right, Right}},
                                                  {"stars", {Right, Right, Right, Right}}};
    const auto found = kBars.find(command);
    return found == kBars.end() ? Bar{} : found->second;
}

// An attack comes next: a sign says so, a warning, or a kettle that whistles.
bool IsThreatened() {
    constexpr float kReach = 27.5f;
    const auto& world = engine::TheWorld();
    const float hero = PlayerMgr::Instance().PlayerPos().x;
    for (const ThrowSkill* foe : world.FindAll<ThrowSkill>()) {
        if (foe->ThrowsNext()) return true;
    }
    for (const BossStateMachine* boss : world.FindAll<BossStateMachine>()) {
        if (boss->IsWarning()) return true;
    }
    for (const BossBoomState* kettle : world.FindAll<BossBoomState>()) {
        const float away = kettle->Owner().Position().x - hero;
        if (away > 0 && away < kReach && !kettle->warningObjMain->OwnActive()) return true;
    }
    return false;
}
std::string Best() {
    if (PlayerFuncMgr::Instance().CanSpecialAtk) return "stars";
    const engine::Vec2 here(PlayerMgr::Instance().PlayerPos());
    const auto near = engine::TheSpace().InBox(here + engine::Vec2(2.5f, 2), {15, 4}, 0, MaskOf(kEnemyLayer));
    const Character* foe = near.empty() ? nullptr : near.front()->Owner().Get<Character>();
    if (foe && foe->currentHp == 1) return "strike";
    if (PlayerFuncMgr::Instance().CanShield && IsThreatened()) return "shield";
    if (foe) return foe->isAlways ? "rain" : "strike";  // flames may protect him
    const auto ahead = engine::TheSpace().InBox(here + engine::Vec2(5, 2), {10, 2}, 0, MaskOf(kObstacles));
    return ahead.empty() ? "move" : ahead.front()->Owner().tag == "Fire" ? "rain" : "strike";
}

void Press(engine::Key key) {
    if (key == engine::Key()) return;
    engine::TheInput().ReportKey(key, true);
    engine::TheInput().ReportKey(key, false);
}

// A wild bar: a command or four keys at random.
Bar Anything() {
    static const std::vector<std::string> kCommands{"move", "move",  "strike", "shield",
                                                    "rain", "stars", "rest",   "keys"};
    const std::string& command = engine::TheRandom().Pick(kCommands);
    if (command != "keys") return KeysOf(command);
    Bar bar{};
    for (engine::Key& key : bar) key = engine::TheRandom().Pick(kDrums);
    return bar;
}
bool IsOver() { return engine::IsActiveInWorld("LevelFailPanel") || engine::IsActiveInWorld("LevelWinPanel"); }

engine::Task<> DrumBars(std::deque<std::string> commands, double wildUntil) {
    const RhythmMgr& rhythm = RhythmMgr::Instance();
    const std::string scene = GameConstHelper::CurSceneName();
    std::size_t beat = 0;
    Bar bar{};
    for (; GameConstHelper::CurSceneName() == scene; co_await engine::NextFrame()) {
        const bool isWild = engine::TheClock().time < wildUntil;
        if (isWild && IsOver()) {
            co_await engine::Seconds(2);
            UIMgr::Instance().HidePanel<LevelFailPanel>();
            UIMgr::Instance().HidePanel<LevelWinPanel>();
            ReplayLevel();
            co_await engine::Seconds(2);
        }
        if (isWild && engine::TheRandom().Chance(0.005f)) Press(engine::TheRandom().Pick(kDrums));
        const float now = rhythm.SecondsInBar();
        if (now < 0) beat = 0;
        if (beat == bar.size() || now < RhythmMgr::beforeTap + static_cast<float>(beat) * RhythmMgr::inTapInterval) {
            continue;
        }
        if (beat == 0 && isWild) bar = Anything();
        else if (beat == 0) {
            const std::string command = commands.empty() ? Best() : commands.front();
            if (!commands.empty()) commands.pop_front();
            engine::Log(engine::Format("drums {0} at {1:F1} with {2} hearts", command,
                                       PlayerMgr::Instance().PlayerPos().x, PlayerMgr::Instance().PlayerHp()));
            bar = KeysOf(command);
        }
        Press(bar[beat++]);
    }
}
void Drum(std::span<const std::string> words) {
    if (words.size() == 2 && words[0] == "wildly")
        DrumBars({}, engine::TheClock().time + engine::NumberIn<double>(words[1]));
    else DrumBars({words.begin(), words.end()}, 0);
}
AT_LOAD(engine::AddScriptCommand("drum", &Drum));

}  // namespace
}  // namespace game::tabbyfray
