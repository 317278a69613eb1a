#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"
#include "game/safemode/tabbyfray/attacks/IFires.h"

namespace game::tabbyfray {

// Counts the fires that Emberpaw has left. When the last one is out, the hero is carried to him and all cats drum along
// for the end.
class BossFireManager final : public engine::Component, public IFires {
public:
    int fireNum = 3, firstFireMax = 3;
    engine::Ref<engine::Entity> spPlayer;    // shown for the end
    engine::Ref<engine::Entity> defenseObj;  // hidden for it
    int move_distance = 28;
    std::vector<engine::Ref<engine::Sprite>> StateImgsNew;
    void GetRain() override;
    void Restart();
    void StartSkill();
    void ChangeBossImg();
    DESCRIBED(BossFireManager, fireNum, firstFireMax, spPlayer, defenseObj, move_distance, StateImgsNew, GetRain,
              Restart, ChangeBossImg)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void BeginEnd();
    bool isActive = false;
};

}  // namespace game::tabbyfray
