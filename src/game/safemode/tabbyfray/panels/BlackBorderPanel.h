#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// The two black bars of a cut-scene.
class BlackBorderPanel final : public BasePanel {
public:
    void ShowMe() override;
    void HideMe() override { Owner().SetActive(false); }
    void BeforeHide(const engine::Delegate<void()>& callback);  // they slide out, then it calls
    DESCRIBED(BlackBorderPanel)

private:
    void Slide(float top, float bottom, const engine::Delegate<void()>& after);
};

}  // namespace game::tabbyfray
