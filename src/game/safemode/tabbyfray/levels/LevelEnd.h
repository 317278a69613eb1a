#pragma once
#include "engine/draw/Sprite.h"
#include "game/safemode/tabbyfray/tables/LocalizationMono.h"

namespace game::tabbyfray {

// The gate at the end of a street. Whoever passes it has won.
class LevelEnd final : public LocalizationMono {
public:
    void OnLanSwitch() override;
    DESCRIBED(LevelEnd)

private:
    void OnContactEnter(const engine::Contact& contact) override;
    void Show(engine::Ref<engine::Sprite> picture);
};

}  // namespace game::tabbyfray
