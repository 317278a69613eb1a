#include "game/home/older/MenuBtnControll.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/home/older/MergeSceneUGUI.h"
#include "game/home/older/TimerSwichBtnMenu.h"
#include "game/ui/widgets/ScaleAnimBar.h"

namespace game {

void MenuBtnControll::OnClick() const {
    if (lockSwap || !myTimer->StartTimer()) return;
    AudioEffectManager::Instance().PlayTabChange();
    ChangeScene();
}

void MenuBtnControll::ChangeScene() const {
    if (type == MergeSceneType::NONE) return ConfigManager::Instance().SetCurrentSceneType(type);
    const char* placement = type == MergeSceneType::SONGLIST ? "home"
                            : type == MergeSceneType::SOCIAL ? "social"
                            : type == MergeSceneType::SEARCH ? "search"
                                                             : nullptr;
    const engine::Ref<MergeSceneUGUI> host = MergeSceneUGUI::Instance();
    if (!placement || (host && host->GetCurrenTab() == type)) return;
    SceneManager::OpenSceneNormal(Scenes::MergeSceneUI_1, type);
    if (!host) return;
    AnalyticsHelper::LogNormalAnalytic("bottom_click", "placement", placement);
    ConfigManager::Instance().SetCurrentSceneType(type);
}

void MenuBtnControll::ToggleBtn(bool isOn) const {
    Owner().Get<engine::Button>()->SetInteractable(isOn);
    myTxt->color = isOn ? enableColor : disableColor;
}

void MenuBtnControll::SetActive() const {
    if (objActiveBar) objActiveBar->PlayAnim(engine::Vec2(Owner().LocalPosition()));
    if (!objIcon) return;
    engine::TheTweens().Kill(*objIcon, true);
    engine::PunchScale(*objIcon, engine::Vec3(0.2f), 0.3, 4);
}

}  // namespace game
