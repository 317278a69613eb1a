#pragma once
#include "engine/scene/Component.h"

namespace game {

// Opens the older tab host for its settings.
class BtnController final : public engine::Component {
public:
    void GotoSetting() const;
    DESCRIBED(BtnController, GotoSetting)
};

}  // namespace game
