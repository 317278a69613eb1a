#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

class PopupResult;
struct ResultData;

// Shows the result, which stands somewhere below, when a play has ended.
class PoupManager final : public engine::Component {
public:
    DESCRIBED(PoupManager)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void ShowResult(const ResultData& resultData);
    engine::Ref<PopupResult> popupResult;
};

}  // namespace game::quillarc
