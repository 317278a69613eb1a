#pragma once

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A count written into labels, for trying the effects out.
class StreakManager2 : public engine::Component {
public:
    std::vector<engine::Ref<engine::Label>> streakTexts;

    float Value() const { return streakCount; }
    void SetValue(float value);  // never below 0
    void Add(float amount) { SetValue(streakCount + amount); }
    void ResetStreak() { SetValue(0); }
    DESCRIBED(StreakManager2, streakTexts, streakCount, Add, ResetStreak)

private:
    float streakCount = 0;
};

}  // namespace game
