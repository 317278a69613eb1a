#pragma once
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace game::tabbyfray {

// Something in the world that looks different in each language.
class LocalizationMono : public engine::Component {
public:
    virtual void OnLanSwitch() = 0;  // when it is switched on, and whenever the language changes

protected:
    void OnEnabled() override {
        EventCenter::Instance().AddEventListener(E_EventType::E_Language_Switch,
                                                 {this, &LocalizationMono::OnLanSwitch});
        OnLanSwitch();
    }
    void OnDisabled() override {
        EventCenter::Instance().RemoveEventListener(E_EventType::E_Language_Switch,
                                                    {this, &LocalizationMono::OnLanSwitch});
    }
    DESCRIBED(LocalizationMono)
};

}  // namespace game::tabbyfray
