#pragma once
#include "engine/scene/Entity.h"
#include "game/home/bars/BalanceCounter.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The diamonds in the top bar.
class DiamondTopbar : public BalanceCounter {
public:
    engine::Ref<engine::Label> lbDiamond;
    engine::Ref<engine::Entity> diamondAnm;

    void OnClickDiamondIcon() const;
    DESCRIBED(DiamondTopbar, lbDiamond, diamondAnm, OnClickDiamondIcon)

private:
    View GetView() const override;
    void OnEnabled() override;
};

}  // namespace game
