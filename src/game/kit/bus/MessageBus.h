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

}  // namespace game
