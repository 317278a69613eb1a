/*
 * Keeps handlers by message type and delivers a message to those of its type, either inside
 * SendMessage or from the queue in OnFrame; both ways end in DispatchMessage. The queue can be
 * filled before Initialize, but OnFrame leaves it alone until then, and Initialize empties it.
 * MessageSubscriptions remembers what it subscribed so that Clear can take it back.
 */
#include "game/kit/bus/MessageBus.h"

#include "engine/host/Journal.h"

namespace game {

namespace {
constexpr double kMaxFrameTime = 1.0 / 60;  // real seconds that queued messages may take of a frame
}

engine::Table<engine::EnumName> NamesOf(MessageBusType) {
#define MESSAGE_BUS_TYPE(name, number) {#name, number},
    static constexpr engine::EnumName names[] = {MESSAGE_BUS_TYPES(MESSAGE_BUS_TYPE)};
#undef MESSAGE_BUS_TYPE
    return {names, std::size(names)};
}

void MessageBus::Initialize() {
    normalMessages_ = {};
    initialized_ = true;
}

void MessageBus::Subscribe(MessageBusType type, const Handler& handler) {
    Unsubscribe(type, handler);
    listeners_[type].push_back(handler);
}

void MessageBus::Unsubscribe(MessageBusType type, const Handler& handler) {
    const auto found = listeners_.find(type);
    if (found != listeners_.end()) std::erase(found->second, handler);
}

void MessageBus::SendMessage(Message message, bool immediately) {
    if (immediately) DispatchMessage(message);
    else normalMessages_.push(std::move(message));
}

void MessageBus::OnFrame() {
    if (!initialized_) return;
    const double begin = engine::TheClock().Real();
    while (!normalMessages_.empty()) {
        // Taken off the queue before delivery, since a handler may queue more messages or call
        // Initialize meanwhile.
        const Message next = std::move(normalMessages_.front());
        normalMessages_.pop();
        DispatchMessage(next);
        // Checked after a delivery, so a waiting message goes out even in a slow frame. If each
        // message takes 10 ms, the second ends at 20 ms, past the limit of about 16.7 ms, and the
        // third waits.
        if (engine::TheClock().Real() - begin >= kMaxFrameTime) return;
    }
}

void MessageBus::DispatchMessage(const Message& message) {
    if (engine::TheJournal().On()) {
        const char* name = engine::TypeFor<MessageBusType>::Get().Name(static_cast<int>(message.messageType));
        engine::TheJournal().Note("message", name ? name : "?");
    }
    const auto found = listeners_.find(message.messageType);
    if (found == listeners_.end()) return;
    std::erase_if(found->second, [](const Handler& handler) { return !handler; });  // their owners are gone
    const std::vector<Handler> handlers = found->second;  // changes made by handlers count from the next message on
    for (auto handler = handlers.rbegin(); handler != handlers.rend(); ++handler) {
        // Tested again, because a handler called earlier in this loop may have ended the owner of
        // a later one.
        if (*handler) (*handler)(message);
    }
}

void MessageSubscriptions::Add(MessageBusType type, const MessageBus::Handler& handler) {
    bus_ = &MessageBus::Instance();
    bus_->Subscribe(type, handler);
    held_.emplace_back(type, handler);
}

void MessageSubscriptions::Clear() {
    for (const auto& [type, handler] : std::exchange(held_, {})) {
        if (bus_) bus_->Unsubscribe(type, handler);
    }
}

}  // namespace game
