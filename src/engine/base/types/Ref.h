#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Which objects live: one number for each slot, raised when the slot's object ends.
struct Lives {
    static std::uint32_t* now;
};

// Whatever can be remembered by a Ref: entities, components, assets.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    std::uint32_t Slot() const { return slot_; }
    std::uint32_t Life() const { return life_; }
    bool Ended() const { return Lives::now[slot_] != life_; }

protected:
    friend class World;
    void EndReferences();  // from here on every Ref to this reads as absent

private:
    std::uint32_t slot_, life_;
};

struct AbsentReference : std::runtime_error {
    AbsentReference();
};
[[noreturn]] void ThrowAbsent();

struct RawRef {
    void* target = nullptr;
    std::uint32_t slot = 0, life = 0;
    bool Alive() const { return slot != 0 && Lives::now[slot] == life; }
    // Identity outlives the target: two references to what is gone are equal only if it was the same thing.
    friend bool operator==(const RawRef& a, const RawRef& b) { return a.slot == b.slot && a.life == b.life; }
    friend auto operator<=>(const RawRef& a, const RawRef& b) {
        return std::pair(a.slot, a.life) <=> std::pair(b.slot, b.life);
    }
};

// How one thing remembers another. Reads as absent once its target is gone; using an absent one throws.
// T may be an interface that entities or components implement, or a class that is only declared here.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& target) : Ref(&target) {}
    Ref(T* target) {
        if (!target) return;
        const Object* object;
        if constexpr (std::is_base_of_v<Object, T>) object = target;
        else object = dynamic_cast<const Object*>(target);
        if (object) raw_ = {const_cast<std::remove_const_t<T>*>(target), object->Slot(), object->Life()};
    }
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return raw_.Alive() ? static_cast<T*>(raw_.target) : nullptr; }
    explicit operator bool() const { return raw_.Alive(); }
    T* operator->() const {
        if (!raw_.Alive()) ThrowAbsent();
        return static_cast<T*>(raw_.target);
    }
    T& operator*() const { return *operator->(); }
    const RawRef& Raw() const { return raw_; }

    // An absent reference equals null, and its own earlier self.
    friend bool operator==(const Ref& a, const Ref& b) { return a.raw_ == b.raw_; }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.raw_.Alive(); }
    friend auto operator<=>(const Ref& a, const Ref& b) { return a.raw_ <=> b.raw_; }

private:
    RawRef raw_;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    std::size_t operator()(const engine::Ref<T>& ref) const noexcept {
        return std::hash<std::uint64_t>()(std::uint64_t{ref.Raw().slot} << 32 | ref.Raw().life);
    }
};
