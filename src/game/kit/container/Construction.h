#pragma once
// Constructors and methods say by their parameters what they need:
//     SongRaceService(SignalBus& bus, ILogger& logger, IFileUtility* files, int priority);
// A reference must be registered, a pointer is null when it is not, std::vector<T*> gets all of a kind, and plain
// values are those given with WithParameter.
#include "game/kit/container/Container.h"

namespace game {

template <class T>
struct IsListOfServices : std::false_type {};
template <class T>
struct IsListOfServices<std::vector<T*>> : std::true_type {};

// Becomes whatever a parameter asks for. `Self` is what is being constructed: its copies do not count.
template <class Self>
class Supplied {
public:
    Supplied(Container& container, const Registration* registration)
        : container_(container), registration_(registration) {}

    template <class T>
        requires(std::is_class_v<T> && !std::is_same_v<std::remove_const_t<T>, Self> &&
                 !IsListOfServices<std::remove_const_t<T>>::value)
    operator T&() const {
        if constexpr (std::is_same_v<std::remove_const_t<T>, Container>) return container_;
        else {
            if (void* value = Value(TypeIdOf<T>())) return *static_cast<T*>(value);
            return container_.Resolve<std::remove_const_t<T>>();
        }
    }
    template <class T>
    operator T*() const {
        return container_.TryResolve<std::remove_const_t<T>>();
    }
    template <class T>
    operator std::vector<T*>() const {
        return container_.ResolveAll<T>();
    }
    template <class T>
        requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
    operator T() const {
        if (void* value = Value(TypeIdOf<T>())) return *static_cast<T*>(value);
        throw NotRegistered(TypeIdOf<T>());
    }

private:
    void* Value(TypeId type) const {
        if (!registration_) return nullptr;
        for (const auto& [kind, value] : registration_->values) {
            if (kind == type) return value.get();
        }
        return nullptr;
    }
    Container& container_;
    const Registration* registration_;
};

template <class T, std::size_t>
using SuppliedFor = Supplied<T>;

// Constructs a T with the constructor that asks for most.
template <class T, std::size_t most = 16>
std::shared_ptr<T> Construct(Container& container, const Registration* registration = nullptr) {
    return [&]<std::size_t... I>(std::index_sequence<I...>) -> std::shared_ptr<T> {
        if constexpr (std::is_constructible_v<T, SuppliedFor<T, I>...>) {
            return std::make_shared<T>(SuppliedFor<T, I>(container, registration)...);
        } else {
            static_assert(most > 0, "no constructor of this type can be supplied");
            return Construct<T, most - 1>(container, registration);
        }
    }(std::make_index_sequence<most>());
}

}  // namespace game
