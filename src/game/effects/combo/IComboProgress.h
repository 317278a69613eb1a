#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/ui/IValueProvider.h"

namespace game {

// How far the run of good hits has come towards its next combo stage.
class IComboProgress {
public:
    virtual ~IComboProgress() = default;
    virtual float CurrentProgress() const = 0;  // 0 to 100

    engine::Event<float> OnProgressChanged;
    engine::Event<> OnGradientAdvanced;  // a stage was reached
    engine::Event<> OnGradientSkipped;   // a silent one was passed
    engine::Event<> OnProgressReset;
};

// The combo progress of a scope without combos: it never moves. Unused in the game.
class NullComboProgress : public IComboProgress, public IValueProvider {
public:
    float CurrentProgress() const override { return 0; }
    float Value() const override { return 0; }
    void SetValue(float) override {}
};

}  // namespace game
