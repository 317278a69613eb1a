#pragma once
#include "engine/base/types/Ref.h"
#include "engine/base/types/Type.h"

namespace engine {

// What every delegate is underneath: two are equal when they call the same method of the same object.
struct AnyDelegate {
    void* self = nullptr;
    AnyMethod method = nullptr;
    std::uint32_t slot = 0, life = 0;  // the owner, when it is an Object
    std::shared_ptr<void> held;        // a lambda
    bool Alive() const { return slot == 0 || Lives::now[slot] == life; }
    friend bool operator==(const AnyDelegate& a, const AnyDelegate& b) {
        return a.self == b.self && a.method == b.method && a.slot == b.slot && a.life == b.life;
    }
};

// A method of an object, or a function. Holds an Object the way a Ref does: when it is gone, the delegate is empty.
// Copies of a delegate made from a lambda are equal; two made from the same lambda are not.
template <class Signature>
class Delegate;
template <class R, class... A>
class Delegate<R(A...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}
    template <class T, class C>
        requires std::is_base_of_v<C, T>
    Delegate(T* self, R (C::*method)(A...)) {
        Set(self, method);
    }
    template <class T, class C>
        requires std::is_base_of_v<C, T>
    Delegate(T* self, R (C::*method)(A...) const) {
        Set(self, method);
    }
    template <class F>
        requires(std::is_invocable_r_v<R, F&, A...> && !std::is_same_v<F, Delegate>)
    Delegate(F function) {
        struct Held {
            F f;
            R Call(A... a) { return f(static_cast<A&&>(a)...); }
        };
        auto held = std::make_shared<Held>(Held{std::move(function)});
        any_.self = held.get();
        any_.method = reinterpret_cast<AnyMethod>(&Held::Call);
        any_.held = std::move(held);
    }
    // A lambda that falls silent with an object.
    template <class F>
        requires std::is_invocable_r_v<R, F&, A...>
    Delegate(const Object& owner, F function) : Delegate(std::move(function)) {
        any_.slot = owner.Slot();
        any_.life = owner.Life();
    }

    explicit operator bool() const { return any_.self && any_.Alive(); }
    R operator()(A... a) const {
        if (!*this) ThrowAbsent();
        const AnyDelegate keep = any_;  // what is called may replace this delegate
        return Call(keep, static_cast<A&&>(a)...);
    }
    static R Call(const AnyDelegate& any, A... a) {
        return (static_cast<AnyClass*>(any.self)->*reinterpret_cast<R (AnyClass::*)(A...)>(any.method))(
            static_cast<A&&>(a)...);
    }
    friend bool operator==(const Delegate& a, const Delegate& b) { return a.any_ == b.any_; }
    const AnyDelegate& Untyped() const { return any_; }

private:
    template <class T, class M>
    void Set(T* self, M method) {
        any_.self = const_cast<std::remove_const_t<T>*>(self);
        any_.method = reinterpret_cast<AnyMethod>(method);
        if constexpr (std::is_base_of_v<Object, T>) {
            any_.slot = self->Slot();
            any_.life = self->Life();
        }
    }
    AnyDelegate any_;
};

}  // namespace engine
