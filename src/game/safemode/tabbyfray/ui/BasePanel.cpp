#include "game/safemode/tabbyfray/ui/BasePanel.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/safemode/tabbyfray/tables/TextMgr.h"

namespace game::tabbyfray {
namespace {

// What the inner parts of ready-made controls are called.
const std::set<std::string, std::less<>> defaultNameList{"Image",
                                                         "Text (TMP)",
                                                         "RawImage",
                                                         "Background",
                                                         "Checkmark",
                                                         "Label",
                                                         "Text (Legacy)",
                                                         "Arrow",
                                                         "Placeholder",
                                                         "Fill",
                                                         "Handle",
                                                         "Viewport",
                                                         "Scrollbar Horizontal",
                                                         "Scrollbar Vertical",
                                                         "Text",
                                                         "Icon",
                                                         "Face",
                                                         "Glow",
                                                         "Track",
                                                         "Touch"};

}  // namespace

template <class T>
void BasePanel::FindChildrenControl() {
    for (T* control : Owner().GetAllBelow<T>(engine::Inactive::Include)) {
        const std::string name = control->Owner().name;
        if (defaultNameList.contains(name) || !controlDic.emplace(name, control).second) continue;
        if constexpr (std::is_same_v<T, engine::Button>) {
            control->clicked += {*this, [this, name] { ClickBtn(name); }};
        } else if constexpr (std::is_same_v<T, engine::Slider>) {
            control->changed += {*this, [this, name](float value) { SliderValueChange(name, value); }};
        } else if constexpr (std::is_same_v<T, engine::Toggle>) {
            control->changed += {*this, [this, name](bool value) { ToggleValueChange(name, value); }};
        }
    }
}

void BasePanel::OnCreated() {
    FindChildrenControl<engine::Button>();
    FindChildrenControl<engine::Toggle>();
    FindChildrenControl<engine::Slider>();
    FindChildrenControl<engine::TextField>();
    FindChildrenControl<engine::ScrollView>();
    FindChildrenControl<engine::Dropdown>();
    FindChildrenControl<engine::Label>();
    FindChildrenControl<engine::Image>();
}

void BasePanel::SetText(const std::string& controlName, const std::string& text) const {
    if (auto* label = GetControl<engine::Label>(controlName)) label->text = text;
}
void BasePanel::SetText(const std::string& controlName, int textId) const {
    const std::string text = TextMgr::Instance().GetText(textId);
    if (!text.empty()) SetText(controlName, text);  // without its table a screen keeps the words of its template
}
void BasePanel::ShowControl(const std::string& controlName, bool on) const {
    if (auto* control = GetControl<engine::Component>(controlName)) control->Owner().SetActive(on);
}
void BasePanel::FollowLanguage(bool on) {
    if (std::exchange(followsLanguage_, on) == on) return;
    EventCenter& center = EventCenter::Instance();
    const engine::Delegate<void()> update(this, &BasePanel::UpdatePanelText);
    if (on) center.AddEventListener(E_EventType::E_Language_Switch, update);
    else center.RemoveEventListener(E_EventType::E_Language_Switch, update);
}

}  // namespace game::tabbyfray
