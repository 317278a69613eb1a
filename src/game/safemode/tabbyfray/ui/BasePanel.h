#pragma once
#include "engine/base/text/Format.h"
#include "engine/scene/Entity.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace game::tabbyfray {

// A screen of the cat game. It knows its controls by the names of their objects, and hears of them by name.
//
//     void PausePanel::ClickBtn(std::string btnName) { if (btnName == "Continue") HideMe(); }
//
// Of several objects with one name only the first counts. Inner parts of controls have names that never do.
class BasePanel : public engine::Component {
public:
    virtual void ShowMe() = 0;  // each time it is shown
    virtual void HideMe() = 0;  // each time it is hidden, and before it is destroyed
    virtual void ClickBtn(std::string) {}
    virtual void SliderValueChange(const std::string&, float) {}
    virtual void ToggleValueChange(const std::string&, bool) {}
    virtual void UpdatePanelText() {}  // its texts, in the language of the moment

    template <class T>
    T* GetControl(const std::string& controlName) const {
        const auto found = controlDic.find(controlName);
        if (found == controlDic.end()) {
            engine::LogError("不存在对应名字" + controlName + "的组件");
            return nullptr;
        }
        T* control = dynamic_cast<T*>(found->second.Get());
        if (!control) {
            engine::LogError(
                engine::Format("不存在对应名字{0}类型为{1}的组件", controlName, std::string(engine::NameOf<T>())));
        }
        return control;
    }

protected:
    void OnCreated() override;  // overrides call this first
    // Shows a text of the table on a label, or any text.
    void SetText(const std::string& controlName, int textId) const;
    void SetText(const std::string& controlName, const std::string& text) const;
    void ShowControl(const std::string& controlName, bool on) const;
    // For panels with texts: they follow the language while they are shown.
    void FollowLanguage(bool on);
    DESCRIBED(BasePanel, ClickBtn, ShowMe, HideMe)

private:
    template <class T>
    void FindChildrenControl();
    std::map<std::string, engine::Ref<engine::Component>> controlDic;
    bool followsLanguage_ = false;
};

}  // namespace game::tabbyfray
