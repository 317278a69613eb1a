#pragma once
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/hero/PlayerStateSystem.h"
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// The hero of the yard: hit points, fever, and whether he is heavy. Beside them stand his keys, for fingers.
class HUDPanel final : public BasePanel {
public:
    void ShowMe() override;
    void HideMe() override;
    void ClickBtn(std::string btnName) override;
    void UpdateHp(HpInfo hp);
    void UpdateFever(int num);
    void UpdateState(E_PlayerState state);
    DESCRIBED(HUDPanel)

private:
    void OnCreated() override;
    void SetSlider(const char* name, float value) const;
    EventListeners listeners_;
};

}  // namespace game::tabbyfray
