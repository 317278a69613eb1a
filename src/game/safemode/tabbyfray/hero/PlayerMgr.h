#pragma once
#include "engine/scene/Scenes.h"
#include "game/kit/signals/Listening.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace engine {
class Animator;
class CameraRig;
}  // namespace engine

namespace game::tabbyfray {

class Character;
class PlayerAnimation;
class PlayerController;

// Where all others find the hero of the open scene, and how many steps he has taken there.
class PlayerMgr final : public SingletonAutoMono<PlayerMgr>, protected Listening {
public:
    engine::Entity* PlayerTrans() const { return player.Get(); }
    engine::Vec3 PlayerPos() const { return player ? player->Position() : engine::Vec3(0); }
    float MoveDistance() const;  // length of one step, which always goes to the right
    engine::Vec3 MoveStepVector() const { return {MoveDistance(), 0, 0}; }
    int PlayerHp() const;
    int PlayerMaxHp() const;
    PlayerController* HeroController() const { return playerController.Get(); }
    PlayerAnimation* HeroAnimation() const { return playerAnimation.Get(); }
    engine::CameraRig* VirtualCamera() const { return virtualCamera.Get(); }
    int moveStep = 0;

    void FindPlayer();
    void PlayerInvulnerable(bool isInvulnerable);
    void PlayerAnimTrigger(const std::string& name);
    DESCRIBED(PlayerMgr)

private:
    void OnCreated() override { FindPlayer(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnSceneLoaded(engine::Scene&, engine::SceneMode) { FindPlayer(); }
    void OnPlayerMove();

    engine::Ref<engine::Entity> player;
    engine::Ref<PlayerController> playerController;
    engine::Ref<PlayerAnimation> playerAnimation;
    engine::Ref<Character> _character;
    engine::Ref<engine::Animator> _animator;
    engine::Ref<engine::CameraRig> virtualCamera;
};

}  // namespace game::tabbyfray
