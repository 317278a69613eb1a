#pragma once
#include "engine/base/types/Ref.h"

namespace engine {

// Holds a value, a shared record or a Ref. Asked for a type it also finds bases and interfaces of what it holds,
// and is absent for any other type.
class Any {
public:
    Any() = default;
    Any(std::nullptr_t) {}
    Any(const char* text) : Any(std::string(text)) {}
    template <class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, Any> && !std::is_convertible_v<T, const char*>)
    Any(T&& value) : held_(std::make_shared<Holding<std::decay_t<T>>>(std::forward<T>(value))) {}

    explicit operator bool() const { return held_ && held_->Present(); }

    // The value, or the object behind a shared record or reference; null when it is not a T.
    template <class T>
    T* Find() const {
        if (!held_) return nullptr;
        if (void* exact = held_->Exact(typeid(T))) return static_cast<T*>(exact);
        if constexpr (std::is_polymorphic_v<T>) {
            if (Object* object = held_->AsObject()) return dynamic_cast<T*>(object);
        }
        if constexpr (std::is_class_v<T>) {
            if (!held_->Present() || !held_->IsClass()) return nullptr;
            try {
                held_->ThrowPointer();  // the language itself knows all bases
            } catch (T* found) { return found; } catch (...) {
            }
        }
        return nullptr;
    }
    template <class T>
    bool Is() const {
        return Find<T>() != nullptr;
    }
    template <class T>
    T Or(T fallback) const {
        const T* found = Find<T>();
        return found ? *found : fallback;
    }

private:
    struct Held {
        virtual ~Held() = default;
        virtual void* Exact(const std::type_info& type) = 0;
        virtual Object* AsObject() = 0;
        virtual bool Present() const = 0;
        virtual bool IsClass() const = 0;
        virtual void ThrowPointer() = 0;
    };
    template <class T>
    struct Target {
        using Type = T;
        static T* Of(T& value) { return &value; }
    };
    template <class T>
    struct Target<Ref<T>> {
        using Type = T;
        static T* Of(Ref<T>& ref) { return ref.Get(); }
    };
    template <class T>
    struct Target<std::shared_ptr<T>> {
        using Type = T;
        static T* Of(std::shared_ptr<T>& shared) { return shared.get(); }
    };
    template <class T>
    struct Target<T*> {
        using Type = T;
        static T* Of(Ref<T>& ref) { return ref.Get(); }
    };
    template <class T>
    struct Holding : Held {
        using At = typename Target<T>::Type;
        template <class U>
        explicit Holding(U&& v) : value(std::forward<U>(v)) {}
        void* Exact(const std::type_info& type) override {
            auto* target = const_cast<std::remove_const_t<At>*>(Target<T>::Of(value));
            if (type == typeid(At)) return target;
            if constexpr (std::is_polymorphic_v<At>) {  // known by its own class, not only by the one it came as
                if (target && typeid(*target) == type) return dynamic_cast<void*>(target);
            }
            return type == typeid(value) ? static_cast<void*>(&value) : nullptr;
        }
        Object* AsObject() override {
            if constexpr (std::is_base_of_v<Object, At>)
                return const_cast<std::remove_const_t<At>*>(Target<T>::Of(value));
            else return nullptr;
        }
        bool Present() const override { return Target<T>::Of(const_cast<Holding*>(this)->value) != nullptr; }
        bool IsClass() const override { return std::is_class_v<At>; }
        void ThrowPointer() override { throw Target<T>::Of(value); }
        std::conditional_t<std::is_pointer_v<T>, Ref<std::remove_pointer_t<T>>, T> value;
    };
    std::shared_ptr<Held> held_;
};

}  // namespace engine
