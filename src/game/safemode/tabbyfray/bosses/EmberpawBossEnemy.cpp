#include "game/safemode/tabbyfray/bosses/EmberpawBossEnemy.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "game/safemode/tabbyfray/bosses/BossFireManager.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace game::tabbyfray {

void EmberpawBossEnemy::OnCreated() {
    Enemy::OnCreated();
    if (!imgHp) {
        for (engine::Image* image : Owner().GetAllBelow<engine::Image>(engine::Inactive::Include)) {
            if (image->Owner().name == "ImgHp") imgHp = image;
        }
    }
    if (imgHp) _oldWidth = imgHp->Box().SizeDelta();
}
void EmberpawBossEnemy::Init() {
    engine::After(0.1, [this] { FitBar(0.1); }).SetLife(*this);
}
void EmberpawBossEnemy::FitBar(double seconds) {
    if (!imgHp) return;
    const float part = static_cast<float>(character->currentHp) / static_cast<float>(character->maxHp);
    bar_.Kill();
    bar_ = engine::SizeTo(imgHp->Box(), {_oldWidth.x * part, _oldWidth.y}, seconds).SetEase(engine::Ease::Linear);
}
void EmberpawBossEnemy::OnHpChange(engine::Ref<engine::Entity>) { FitBar(0.5); }
void EmberpawBossEnemy::OnGetDamage(engine::Ref<engine::Entity> from) {
    Enemy::OnGetDamage(from);
    OnHpChange(from);
}
void EmberpawBossEnemy::OnBossDie() {
    if (std::exchange(isDead, true)) return;
    EventCenter::Instance().EventTrigger(E_EventType::E_Level_End);
    auto* fires = Owner().Get<BossFireManager>();
    if (fires && fires->spPlayer) fires->spPlayer->SetParent(nullptr);  // shown after his end
    engine::Destroy(Owner());
}

}  // namespace game::tabbyfray
