#pragma once
#include "game/kit/container/Container.h"

namespace game {

// Supplies the components below it by itself: other containers leave them alone.
class ISupplier {
public:
    virtual ~ISupplier() = default;
};

// A component that a scope hands services to, before any of its hooks runs.
class IInjected {
public:
    virtual ~IInjected() = default;
    virtual void Inject(Container& container) = 0;
};

// Passes them to the component's method Construct, whose parameters say what it needs:
//
//     class Toaster : public engine::Component, public Injected<Toaster> {
//     public:
//         void Construct(SignalBus& bus, ILogger* logger);
template <class T>
class Injected : public IInjected {
public:
    void Inject(Container& container) override { Call(container, &T::Construct); }

private:
    template <class C, class... A>
    void Call(Container& container, void (C::*method)(A...)) {
        (static_cast<T&>(*this).*method)(Supply<A>(container)...);
    }
    template <class A>
    static A Supply(Container& container) {
        if constexpr (std::is_pointer_v<A>)
            return container.TryResolve<std::remove_const_t<std::remove_pointer_t<A>>>();
        else if constexpr (std::is_same_v<std::decay_t<A>, Container>) return container;
        else if constexpr (std::is_reference_v<A>) return container.Resolve<std::decay_t<A>>();
        else return container.ResolveAll<std::remove_pointer_t<typename A::value_type>>();
    }
};

}  // namespace game
