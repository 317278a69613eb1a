/*
 * Finds the tagged hero when created and again after each scene load, and keeps his components at
 * hand for others. It also owns the step count: each start event from PlayerController raises it,
 * copies it to Character and sends it on as a step change.
 */
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"

#include "engine/draw/CameraRig.h"
#include "engine/motion/animators/Animator.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PlayerAnimation.h"
#include "game/safemode/tabbyfray/hero/PlayerController.h"

namespace game::tabbyfray {

// Answers given while no hero or component is known, so that callers get usable numbers.
static constexpr float kUsualStep = 10;
static constexpr int kUsualHp = 4;

void PlayerMgr::FindPlayer() {
    // Reset before the early return, so a scene without a hero starts at zero too.
    moveStep = 0;
    const std::vector<engine::Entity*> found = GetWorld().FindByTag("Player");
    if (found.empty()) return;
    // If several entities carry the tag, the first one found is taken.
    player = found.front();
    _character = player->Get<Character>();
    playerController = player->Get<PlayerController>();
    _animator = player->Get<engine::Animator>();
    playerAnimation = player->Get<PlayerAnimation>();
    virtualCamera = player->GetBelow<engine::CameraRig>(engine::Inactive::Include);
}

float PlayerMgr::MoveDistance() const { return playerController ? playerController->moveDistance : kUsualStep; }
int PlayerMgr::PlayerHp() const { return _character ? _character->currentHp : kUsualHp; }
int PlayerMgr::PlayerMaxHp() const { return _character ? _character->maxHp : kUsualHp; }

void PlayerMgr::PlayerInvulnerable(bool isInvulnerable) {
    if (auto* hero = player ? player->Get<IHero>() : nullptr) hero->PlayerInvulnerable(isInvulnerable);
}
void PlayerMgr::PlayerAnimTrigger(const std::string& name) {
    if (_animator) _animator->SetTrigger(name);
}

void PlayerMgr::OnEnabled() {
    Listen(engine::TheScenes().loaded, {this, &PlayerMgr::OnSceneLoaded});
    EventCenter::Instance().AddEventListener(E_EventType::E_Player_Move_Start, {this, &PlayerMgr::OnPlayerMove});
}
void PlayerMgr::OnDisabled() {
    // The removal names the same object and method as the registration, which is how the listener
    // is matched.
    EventCenter::Instance().RemoveEventListener(E_EventType::E_Player_Move_Start, {this, &PlayerMgr::OnPlayerMove});
    StopListening();
}
void PlayerMgr::OnPlayerMove() {
    // Raised before it is sent, so listeners get the new number: the first step reports 1.
    ++moveStep;
    if (_character) _character->curStepNum = moveStep;
    EventCenter::Instance().EventTrigger<int>(E_EventType::E_MoveStepChange, moveStep);
}

}  // namespace game::tabbyfray
