#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace engine {
class Image;
}  // namespace engine

namespace game::tabbyfray {

// The boss of level 1-6, as far as his hit points go. What he does: BossStateMachine, BossEscape, BossFireManager.
class EmberpawBossEnemy final : public Enemy {
public:
    engine::Ref<engine::Image> imgHp;  // his bar; the child "ImgHp", unless it is set
    void Init();                       // fits the bar
    void OnHpChange(engine::Ref<engine::Entity> attacker);
    void OnGetDamage(engine::Ref<engine::Entity> from) override;
    void OnDie() override { OnBossDie(); }
    void OnBossDie();
    DESCRIBED(EmberpawBossEnemy, imgHp, Init)

private:
    void OnCreated() override;
    void OnFirstFrame() override { Init(); }
    void FitBar(double seconds);
    engine::Vec2 _oldWidth{0};
    engine::Tween bar_;
};

}  // namespace game::tabbyfray
