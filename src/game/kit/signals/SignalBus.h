#pragma once
#include "game/kit/signals/SignalDeclaration.h"
#include "game/kit/signals/SignalSubscriptionRegistry.h"

namespace game {

// Carries typed events within a scope and the scopes below it.
//
//     bus.Subscribe<ToastSignal>({this, &Toaster::Show});
//     bus.Fire(ToastSignal{.Message = "Song unlocked"});
//
// A signal must be declared, here or on an enclosing scope's bus: the nearest declaration carries it, so that one
// declared in a scene stays in that scene. Handlers run at once; a failure goes to the one who fires.
class SignalBus {
public:
    template <class Signal>
    using Handler = engine::Delegate<void(const Signal&)>;
    template <class Signal>
    using AsyncHandler = engine::Delegate<engine::Task<>(Signal, engine::CancelToken)>;

    explicit SignalBus(SignalBus* parent = nullptr) : parent_(parent) {}
    ~SignalBus() { Dispose(); }
    SignalBus(const SignalBus&) = delete;
    SignalBus& operator=(const SignalBus&) = delete;

    template <class Signal>
    void DeclareSignal(bool enableAsync = false) {
        Declare<SignalDeclaration<Signal>>({{}, TypeIdOf<Signal>()}, enableAsync);
    }
    template <class Signal>
    void Fire(const Signal& signal) {
        BeginFire(TypeIdOf<Signal>());
        if (const auto* declaration = GetSignalDeclaration<Signal>()) declaration->Publish(signal);
    }
    // The subscription ends with the bus, with Unsubscribe, or by its handle. For an undeclared signal there is none.
    template <class Signal>
    Subscription Subscribe(const Handler<Signal>& handler) {
        ThrowIfDisposed();
        const auto* declaration = GetSignalDeclaration<Signal>();
        if (!declaration) return {};
        return Keep({BindingId(TypeIdOf<Signal>()), handler.Untyped()}, declaration->Subscribe(handler));
    }
    template <class Signal>
    void Unsubscribe(const Handler<Signal>& handler) {
        End({BindingId(TypeIdOf<Signal>()), handler.Untyped()});
    }

    // --- for signals declared with async support: the task is over when all who heard it are done
    template <class Signal>
    engine::Task<> FireAsync(Signal signal, engine::CancelToken token = {}) {
        BeginFire(TypeIdOf<Signal>());
        if (const auto* declaration = GetSignalDeclaration<Signal>()) co_await declaration->PublishAsync(signal, token);
    }
    template <class Signal>
    Subscription SubscribeAsync(const AsyncHandler<Signal>& handler) {
        ThrowIfDisposed();
        const auto* declaration = GetSignalDeclaration<Signal>();
        if (!declaration) return {};
        return Keep({BindingId(TypeIdOf<Signal>()), handler.Untyped()}, declaration->SubscribeAsync(handler));
    }
    template <class Signal>
    void UnsubscribeAsync(const AsyncHandler<Signal>& handler) {
        End({BindingId(TypeIdOf<Signal>()), handler.Untyped()});
    }

    template <class Signal>
    SignalDeclaration<Signal>* GetSignalDeclaration() {
        return static_cast<SignalDeclaration<Signal>*>(Find({{}, TypeIdOf<Signal>()}));
    }

    // --- the same for signals that reach only those who subscribed with an equal key
    template <class Key, class Signal>
    void DeclareSignal(bool enableAsync = false) {
        Declare<KeyedSignalDeclaration<Key, Signal>>({TypeIdOf<Key>(), TypeIdOf<Signal>()}, enableAsync);
    }
    template <class Key, class Signal>
    void Fire(const Key& key, const Signal& signal) {
        BeginFire(TypeIdOf<Signal>());
        if (const auto* declaration = GetSignalDeclaration<Key, Signal>()) declaration->Publish(key, signal);
    }
    template <class Key, class Signal>
    Subscription Subscribe(const std::type_identity_t<Key>& key, const Handler<Signal>& handler) {
        ThrowIfDisposed();
        auto* declaration = GetSignalDeclaration<Key, Signal>();
        if (!declaration) return {};
        return Keep({BindingId(TypeIdOf<Signal>(), key), handler.Untyped()}, declaration->Subscribe(key, handler));
    }
    template <class Key, class Signal>
    void Unsubscribe(const std::type_identity_t<Key>& key, const Handler<Signal>& handler) {
        End({BindingId(TypeIdOf<Signal>(), key), handler.Untyped()});
    }
    template <class Key, class Signal>
    engine::Task<> FireAsync(Key key, Signal signal, engine::CancelToken token = {}) {
        BeginFire(TypeIdOf<Signal>());
        if (const auto* declaration = GetSignalDeclaration<Key, Signal>()) {
            co_await declaration->PublishAsync(key, signal, token);
        }
    }
    template <class Key, class Signal>
    Subscription SubscribeAsync(const std::type_identity_t<Key>& key, const AsyncHandler<Signal>& handler) {
        ThrowIfDisposed();
        auto* declaration = GetSignalDeclaration<Key, Signal>();
        if (!declaration) return {};
        return Keep({BindingId(TypeIdOf<Signal>(), key), handler.Untyped()}, declaration->SubscribeAsync(key, handler));
    }
    template <class Key, class Signal>
    void UnsubscribeAsync(const std::type_identity_t<Key>& key, const AsyncHandler<Signal>& handler) {
        End({BindingId(TypeIdOf<Signal>(), key), handler.Untyped()});
    }
    template <class Key, class Signal>
    KeyedSignalDeclaration<Key, Signal>* GetSignalDeclaration() {
        return static_cast<KeyedSignalDeclaration<Key, Signal>*>(Find({TypeIdOf<Key>(), TypeIdOf<Signal>()}));
    }

    // Ends every subscription made through this bus, also those to signals of enclosing scopes.
    void Dispose();

private:
    using Place = std::pair<TypeId, TypeId>;  // the types of the key, if it has one, and of the signal
    template <class Declaration>
    void Declare(Place place, bool enableAsync) {
        ThrowIfDisposed();
        if (!FindHere(place)) declared_.emplace_back(place, std::make_unique<Declaration>(enableAsync));
    }
    void ThrowIfDisposed() const;
    void BeginFire(TypeId signal) const;
    ISignalDeclaration* FindHere(const Place& place) const;
    ISignalDeclaration* Find(const Place& place);  // searches the enclosing buses, too
    Subscription Keep(const SignalSubscriptionId& id, Subscription subscription);
    void End(const SignalSubscriptionId& id);

    SignalBus* parent_;
    std::vector<std::pair<Place, std::unique_ptr<ISignalDeclaration>>> declared_;
    SignalSubscriptionRegistry subscriptions_;
    bool disposed_ = false;
};

}  // namespace game
