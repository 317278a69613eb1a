#include "game/safemode/tabbyfray/beat/FeverMgr.h"

#include "engine/scene/Template.h"
#include "game/safemode/tabbyfray/assets/ABMgr.h"
#include "game/safemode/tabbyfray/attacks/AtkMissile.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void FeverMgr::SetCurFever(int fever) {
    if (std::exchange(_curFever, fever) == fever) return;
    EventCenter::Instance().EventTrigger<int>(E_EventType::E_Fever_Change, fever);
}
void FeverMgr::PlayFinalSkill(engine::Vec3 pos) {
    if (_curFever != MaxFever) return;
    ABResMgr::Instance().LoadResAsync<engine::Template>("object", "FinalAtkObj",
                                                        [pos](engine::Ref<engine::Template> original) {
                                                            constexpr float kSize = 6;
                                                            if (!original) return;
                                                            engine::Entity& made = engine::Copy(*original);
                                                            made.SetPosition(pos);
                                                            made.SetLocalScale(engine::Vec3(kSize));
                                                            if (auto* missile = made.Get<AtkMissile>())
                                                                missile->moveDir = {1, 0, 0};
                                                            MusicMgr::Instance().PlaySound("spin_cry");
                                                        });
    ResetFever();
}

}  // namespace game::tabbyfray
