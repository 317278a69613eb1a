#pragma once
#include "engine/scene/Entity.h"
#include "game/home/bars/BalanceCounter.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The tokens in the top bar.
class CoinTopbar : public BalanceCounter {
public:
    engine::Ref<engine::Label> lbCoin;
    engine::Ref<engine::Entity> coinAnm;

    void OnClickCoinIcon() const;
    DESCRIBED(CoinTopbar, lbCoin, coinAnm, OnClickCoinIcon)

private:
    View GetView() const override;
    void OnEnabled() override;
};

}  // namespace game
