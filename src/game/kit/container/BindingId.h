/*
 * Lets identifiers of different types sit behind one class: the templated constructor wraps the
 * value in a Value<T>, which BindingId knows only as an Identifier. The pointer is null for an id
 * made from a type alone, and copies of an id share one constant value.
 */
#pragma once
#include "game/kit/container/TypeId.h"

namespace game {

// Names something by its type and, where there are several, by any value beside it.
class BindingId {
public:
    explicit BindingId(TypeId type) : type_(type) {}
    template <class T>
    BindingId(TypeId type, T identifier)
        : type_(type), identifier_(std::make_shared<Value<T>>(std::move(identifier))) {}

    TypeId Type() const { return type_; }
    std::string ToString() const;
    friend bool operator==(const BindingId& a, const BindingId& b);

private:
    struct Identifier {
        virtual ~Identifier() = default;
        virtual bool Equals(const Identifier& other) const = 0;
        virtual std::string Text() const = 0;
    };
    template <class T>
    struct Value : Identifier {
        explicit Value(T v) : value(std::move(v)) {}
        bool Equals(const Identifier& other) const override {
            // Values of different types are unequal even when their numbers match: int 1 is not
            // long 1.
            const auto* same = dynamic_cast<const Value*>(&other);
            return same && same->value == value;
        }
        std::string Text() const override {
            // What Argument cannot take is shown as a number if it is an enum, otherwise only by
            // its type's name.
            if constexpr (std::is_constructible_v<engine::Argument, T>) return engine::Argument(value).Text();
            else if constexpr (std::is_enum_v<T>) return std::to_string(static_cast<std::int64_t>(value));
            else return std::string(engine::NameOf<T>());
        }
        T value;
    };
    TypeId type_;
    std::shared_ptr<const Identifier> identifier_;
};

}  // namespace game
