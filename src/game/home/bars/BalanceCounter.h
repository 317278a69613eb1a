#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/rewards/shop/OpenShopData.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

enum class ShopItemType : int;

// Counts a label from one balance to another in a second, with a pulse and the sound of diamonds.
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
    static void OpenShop(ShopItemType page);
    // Overrides must call the base class.
    void OnEnabled() override {
        messages_.Add(MessageBusType::UserDataChanged, {this, &BalanceCounter::OnUserDataChanged});
        messages_.Add(MessageBusType::LanguageChanged, {this, &BalanceCounter::OnLanguageChanged});
    }
    void OnDisabled() override { messages_.Clear(); }
    void OnFirstFrame() override;
    void OnChanged(const Message& message);
    MessageSubscriptions messages_;

private:
    void OnUserDataChanged(const Message&) { Count(CurrentValue, GetView().balance); }
    void OnLanguageChanged(const Message&);
    void Count(int from, int to);
};

}  // namespace game
