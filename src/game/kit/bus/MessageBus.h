#pragma once
#include <queue>

#include "game/kit/bus/Message.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Tells the whole game what happened.
//
//     MessageBus::Instance().Subscribe(MessageBusType::SongUnlocked, {this, &SongCard::OnUnlocked});
//     MessageBus::Announce({MessageBusType::SongUnlocked, songId});
//
// Announced messages wait for the next frame and are delivered in order, as many as fit into a sixtieth of a second.
// High-priority ones are delivered at once. The handler that came last is called first.
class MessageBus : public MonoSingleton<MessageBus> {
public:
    using Handler = engine::Delegate<void(const Message&)>;

    // From here on queued messages are delivered; those queued before are forgotten.
    void Initialize();
    void Subscribe(MessageBusType type, const Handler& handler);  // a second time: moves it to the end
    void Unsubscribe(MessageBusType type, const Handler& handler);
    void SendMessage(Message message, bool immediately);

    static void Announce(Message message) { Instance().SendMessage(std::move(message), false); }
    static void AnnouceHighPriorityMessage(Message message) { Instance().SendMessage(std::move(message), true); }

    DESCRIBED(MessageBus)

private:
    void OnFrame() override;
    void DispatchMessage(const Message& message);

    std::unordered_map<MessageBusType, std::vector<Handler>> listeners_;
    std::queue<Message> normalMessages_;
    bool initialized_ = false;
};

// Message-bus subscriptions that end with their owner, or sooner by Clear.
//
//     messages_.Add(MessageBusType::CoinChanged, {this, &CoinCounter::OnCoinChanged});
class MessageSubscriptions {
public:
    MessageSubscriptions() = default;
    MessageSubscriptions(const MessageSubscriptions&) = delete;
    MessageSubscriptions& operator=(const MessageSubscriptions&) = delete;
    ~MessageSubscriptions() { Clear(); }

    void Add(MessageBusType type, const MessageBus::Handler& handler);
    void Clear();

private:
    engine::Ref<MessageBus> bus_;
    std::vector<std::pair<MessageBusType, MessageBus::Handler>> held_;
};

}  // namespace game
