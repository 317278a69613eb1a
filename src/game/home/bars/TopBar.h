#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The top bar of the home screen: hides its two groups on tabs that bring a header of their own.
class TopBarController : public engine::Component {
public:
    struct TopBarState {
        bool userProfiler = true, kidModeProfiler = false, name = false, coin = true, diamond = true, currency = false,
             kidMode = false;
        DESCRIBED(TopBarState, userProfiler, kidModeProfiler, name, coin, diamond, currency, kidMode)
    };
    engine::Ref<engine::Entity> objUserProfiler, _objMetaContent, tools;

    void SetState(const TopBarState& state) const;
    void OpenSettings() const;
    DESCRIBED(TopBarController, objUserProfiler, _objMetaContent, tools, OpenSettings)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void RefreshIcon(const Message&);
    void OnSwitchSceneType(const Message& message);
    MessageSubscriptions messages_;
};

// Counts a label from one balance to another in a second, with a pulse and the sound of gems.
engine::Tween CountBalance(engine::Label& label, engine::Entity* pulsing, int from, int to, double delay);

// A balance of the profile in the top bar. It counts to each new one; a tap opens the shop.
class BalanceCounter : public engine::Component {
public:
    int CurrentValue = -1;  // shown, or being counted to
    DESCRIBED(BalanceCounter)

protected:
    struct View {
        engine::Label& label;
        engine::Entity* pulsing;
        int balance;
        double delay;
    };
    virtual View GetView() const = 0;
    // A class that has these hooks, too, calls them.
    void OnEnabled() override {
        messages_.Add(MessageBusType::UserDataChanged, {this, &BalanceCounter::OnUserDataChanged});
    }
    void OnDisabled() override { messages_.Clear(); }
    void OnFirstFrame() override;
    void OnChanged(const Message& message);
    MessageSubscriptions messages_;

private:
    void OnUserDataChanged(const Message&) { Count(CurrentValue, GetView().balance); }
    void Count(int from, int to);
};

// The profile's own coins, which are not those that songs are bought with.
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
