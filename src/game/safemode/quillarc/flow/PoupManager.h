#pragma once
#include "game/kit/signals/Listener.h"

namespace game::quillarc {

class PopupResult;
struct ResultData;

// Shows the result, which stands somewhere below, when a play has ended.
class PoupManager final : public Listener {
public:
    DESCRIBED(PoupManager)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void ShowResult(const ResultData& resultData);
    engine::Ref<PopupResult> popupResult;
};

}  // namespace game::quillarc
