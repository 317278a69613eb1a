#pragma once

namespace game {

// A number that a bar can show.
class IValueProvider {
public:
    virtual ~IValueProvider() = default;
    virtual float Value() const = 0;
    virtual void SetValue(float value) = 0;
};

}  // namespace game
