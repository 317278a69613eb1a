#pragma once
#include "game/kit/signals/SignalChannel.h"

namespace game {

// One kind of signal that a bus carries.
class ISignalDeclaration {
public:
    virtual ~ISignalDeclaration() = default;
};

template <class Signal>
class SignalDeclaration : public ISignalDeclaration {
public:
    using Channel = SignalChannel<void(const Signal&)>;

    void Publish(const Signal& signal) const {
        channel_->Each([&](const engine::AnyDelegate& handler) { Channel::Handler::Call(handler, signal); });
    }
    Subscription Subscribe(const typename Channel::Handler& handler) const { return channel_->Subscribe(handler); }

private:
    std::shared_ptr<Channel> channel_ = std::make_shared<Channel>();
};

// One that reaches only those who subscribed with an equal key.
template <class Key, class Signal>
class KeyedSignalDeclaration : public ISignalDeclaration {
public:
    using Handler = typename SignalDeclaration<Signal>::Channel::Handler;

    void Publish(const Key& key, const Signal& signal) const {
        const auto found = byKey_.find(key);
        if (found != byKey_.end()) SignalDeclaration<Signal>(found->second).Publish(signal);
    }
    Subscription Subscribe(const Key& key, const Handler& handler) { return byKey_[key].Subscribe(handler); }

private:
    std::unordered_map<Key, SignalDeclaration<Signal>> byKey_;
};

}  // namespace game
