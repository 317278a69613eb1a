/*
 * Runs a level from its first frame to its end. After the chapter's intro the hero walks in, and
 * shortly afterwards the level's name picks a rule that sets what he may do and which hints
 * appear. From then on events drive it: the end of a move brings in whoever is due, a new step may
 * show a hint, and the gate or the hero's death ends the level. Rules leave their later work in
 * onStep_ and onFirstSpawn_, which the event handlers call.
 */
#include "game/safemode/tabbyfray/levels/LevelMgr.h"

#include "engine/draw/CameraDirector.h"
#include "engine/draw/CameraRig.h"
#include "engine/motion/Sequence.h"
#include "game/safemode/tabbyfray/beat/PlayerFuncMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PlayerController.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/levels/GameObjHelper.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/levels/TutorialMgr.h"
#include "game/safemode/tabbyfray/panels/LevelFailPanel.h"
#include "game/safemode/tabbyfray/panels/LevelWinPanel.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

using enum E_EventType;

// ---------------------------------------------------------------- from the first frame to the start
void LevelMgr::OnCreated() {
    listeners_.Add(E_Player_Move_End, {this, &LevelMgr::OnPlayerMoveEnd});
    listeners_.Add(E_Level_End, {this, &LevelMgr::OnLevelWin});
    listeners_.Add(E_Player_Die, {this, &LevelMgr::OnPlayerDead});
}
void LevelMgr::OnEnabled() {
    RhythmMgr::Instance().CancelFunc(true);
    // Without a CM_Start in the scene _cmStart stays empty, and OnLevelWin then skips moving it.
    if (const engine::Entity* start = GetWorld().Find("CM_Start")) _cmStart = start->Get<engine::CameraRig>();
}
void LevelMgr::OnDisabled() {
    if (auto* rhythm = RhythmMgr::GetInstance(false)) rhythm->CancelFunc(false);
    listeners_.Clear();
    // DoLevelRule adds OnMoveStep straight to EventCenter, not through listeners_, so clearing
    // listeners_ doesn't cover it.
    EventCenter::Instance().Clear(E_MoveStepChange);
}

void LevelMgr::OnFirstFrame() {
    const auto [chapter, level] = GameConstHelper::GetCurScene();
    MapManager::Instance().UpdateCurLevel(chapter, level, false);
    UIMgr::Instance().GetPanel<PausePanel>([](PausePanel& panel) { panel.HideToggle(); });
    // The rest of the start hangs on this callback: WalkIn sets the timer that leads to
    // StartLevel.
    IllustrationSequenceMgr::Instance().TellOnce(chapterIntro, {this, &LevelMgr::WalkIn});
}
void LevelMgr::WalkIn() {
    constexpr float kSeconds = 5;
    if (auto* hero = PlayerMgr::Instance().HeroController(); hero && moveTarget) hero->PlayerMove(moveTarget, kSeconds);
    RhythmMgr::Instance().ShowPanelBeginScene();
    // The rule begins after 0.1 seconds, while the walk of 5 seconds is still under way.
    engine::After(0.1, {this, &LevelMgr::StartLevel}).SetLife(*this);
}

// ---------------------------------------------------------------- who comes
void LevelMgr::OnPlayerMoveEnd() {
    constexpr int kAhead = 2;
    const int moveStep = PlayerMgr::Instance().moveStep;
    while (curLevelGroup && curLevelIndex < curLevelGroup->levelSteps.size()) {
        const LevelStep& step = curLevelGroup->levelSteps[curLevelIndex];
        // The match is exact and curLevelIndex only moves forward, so the steps must be in
        // ascending order: an entry that isn't due holds back all behind it. At moveStep 3,
        // entries for steps 5, 5 and 7 bring two arrivals, and the third waits for moveStep 5.
        if (step.stepIndex != moveStep + kAhead) return;
        engine::Entity& made = GameObjHelper::Instance().CreateObjToPlayer(*step.monster, kAhead);
        // Offset comes on top of the place two steps ahead; its default moves the newcomer 5
        // further along x.
        made.SetPosition(made.Position() + engine::Vec3(step.Offset, 0));
        if (auto* character = made.Get<Character>()) character->curStepNum = step.stepIndex;
        ++curLevelIndex;
        // Emptied before the call, so the hint comes with the first arrival alone.
        if (const auto call = std::exchange(onFirstSpawn_, {})) call();
    }
}

// ---------------------------------------------------------------- how it ends
void LevelMgr::OnLevelWin() {
    constexpr int kBeforeAll = 20;
    // Winning and dying share isOver_: whichever comes first decides, and a later death or second
    // touch of the gate changes nothing.
    if (std::exchange(isOver_, true)) return;
    RhythmMgr::Instance().StartOrStopRhythm(false, true, true, true);
    if (auto* director = GetWorld().FindAny<engine::CameraDirector>()) director->blend = 0;
    if (_cmStart) {  // the view stays, and the winner walks out of it
        const engine::Vec3 here = _cmStart->Owner().Position();
        const auto* camera = PlayerMgr::Instance().VirtualCamera();
        const float ahead = camera ? camera->offset.x : 0;
        // Takes the x of the camera that follows the hero: with him at 40 and an offset of 3, the
        // start camera goes to 43 and keeps its own y and z. Its priority is raised only
        // afterwards, when it is already in place.
        _cmStart->Owner().SetPosition({PlayerMgr::Instance().PlayerPos().x + ahead, here.y, here.z});
        _cmStart->priority = kBeforeAll;
    }
    UIMgr::Instance().ShowPanel<LevelWinPanel>(E_UILayer::Top);
    engine::After(0.5, {this, &LevelMgr::VictoryWalk}).SetLife(*this);
}
// Runs half a second after the win and leads two steps on from wherever the hero stands by then.
void LevelMgr::VictoryWalk() {
    constexpr float kSeconds = 3;
    const PlayerMgr& mgr = PlayerMgr::Instance();
    auto* hero = mgr.HeroController();
    if (hero) hero->PlayerMove(mgr.PlayerPos() + 2.0f * mgr.MoveStepVector(), kSeconds, {}, false);
}
void LevelMgr::OnPlayerDead() {
    if (std::exchange(isOver_, true)) return;
    RhythmMgr::Instance().StartOrStopRhythm(false, true, true, true);
    UIMgr::Instance().ShowPanel<LevelFailPanel>(E_UILayer::Middle);
}

// ---------------------------------------------------------------- what the levels teach
void LevelMgr::StartLevel() { DoLevelRule(curLevelGroup ? curLevelGroup->Name() : ""); }

// A name without a rule, also the empty one of a level without a group, gives no hints and leaves
// all functions open.
void LevelMgr::DoLevelRule(const std::string& name) {
    static const std::map<std::string, void (LevelMgr::*)()> kRules{
        {"Level1_1", &LevelMgr::Level1_1},     {"Level1_2", &LevelMgr::Level1_2},
        {"Level1_3", &LevelMgr::Level1_3},     {"Level1_4", &LevelMgr::Level1_4},
        {"Level1_5", &LevelMgr::Level1_5},     {"Level1_6_1_null", &LevelMgr::Level1_6_1},
        {"Level1_6_2", &LevelMgr::Level1_6_2},
    };
    const auto rule = kRules.find(name);
    // Has to come before the rule, since some rules close functions again and this would undo it.
    PlayerFuncMgr::Instance().OpenOrCloseAllFunc(true);
    if (rule != kRules.end()) (this->*rule->second)();
    // Checked after the rule has run, because the rule is what sets onStep_; Level1_3, for one,
    // leaves it empty.
    if (onStep_) EventCenter::Instance().AddEventListener<int>(E_MoveStepChange, {this, &LevelMgr::OnMoveStep});
}
void LevelMgr::OnMoveStep(int step) {
    if (onStep_) onStep_(step);
}

static void Tip(int id, bool isForceShow = false, float showTime = -1) {
    RhythmMgr::Instance().ShowPanelText(id, isForceShow, showTime);
}
static void AllowOnlyMovesAndStrikes() {
    // Closing everything comes first, or it would take back the two that are opened next.
    PlayerFuncMgr::Instance().OpenOrCloseAllFunc(false);
    PlayerFuncMgr::Instance().CanMove = PlayerFuncMgr::Instance().CanAttack = true;
}

void LevelMgr::Level1_1() {
    constexpr int kMoves = 4;
    PlayerFuncMgr::Instance().OpenOrCloseAllFunc(false);
    Tip(1105, false, 5);
    // CanMove stays false until the task is done: its callback shows 1107 and opens moving a
    // second later. This rule opens nothing else.
    TutorialMgr::Instance().StartTask(
        TutorialMgr::TutorialEventType::Move, kMoves,
        {*this,
         [this] {
             Tip(1107);
             engine::After(1, [] { PlayerFuncMgr::Instance().CanMove = true; }).SetLife(*this);
         }},
        [](int count, int required) {
            // Tells how many moves are left: after the first of 4 it shows 3. At the last one
            // count equals required, and this hint stays away.
            if (count < required) RhythmMgr::Instance().ShowPanelText(1104, false, -1, required - count);
        });
    onFirstSpawn_ = [] { Tip(1108); };
    onStep_ = [](int step) {
        if (step == 8 || step == 9) Tip(1106);
    };
}
void LevelMgr::Level1_2() {
    AllowOnlyMovesAndStrikes();
    Tip(1202, false, 5);
    onStep_ = [](int step) {
        if (step == 3) Tip(1204);
    };
}
void LevelMgr::Level1_3() {
    AllowOnlyMovesAndStrikes();
    onFirstSpawn_ = [] { Tip(1301); };
}
// Closes nothing, so everything that DoLevelRule opened stays open, as it does in the rules after
// this one.
void LevelMgr::Level1_4() {
    onStep_ = [](int step) {
        if (step == 2) Tip(1401, true, 4);
        if (step == 6) Tip(1403);
    };
}
void LevelMgr::Level1_5() {
    onStep_ = [](int step) {
        if (step == 2) Tip(1501, true, 4);
    };
}
// Found under the name "Level1_6_1_null", not under the name of the method.
void LevelMgr::Level1_6_1() {
    onStep_ = [](int step) {
        if (step == 13) Tip(1604, true, 4);
    };
}
void LevelMgr::Level1_6_2() {
    // Shown as soon as the rule runs, while the other two hints wait for steps 3 and 19.
    Tip(1605, false, 7);
    onStep_ = [](int step) {
        if (step == 3) Tip(1606, true, 4);
        if (step == 19) Tip(1607, true, 4);
    };
}

}  // namespace game::tabbyfray
