#pragma once

namespace engine {
class Label;
class Particles;
}  // namespace engine

namespace game {

// Counts the presses on its collider; one elsewhere ends the streak.
class ButtonClickParticle : public engine::Component {
public:
    using Groups = std::vector<engine::Ref<engine::Particles>>;
    Groups particleGroupsComboFx;  // for every tenth press, then for each threshold
    Groups particleGroupsPerfectLineTop, particleGroupsPerfectLineBottom;  // for each mood
    engine::Ref<engine::Particles> particleGroupMiss;
    std::vector<int> streakThresholds;  // ascending
    engine::Ref<engine::Entity> hitObject, missObject;
    engine::Ref<engine::Label> streakText;
    int streakCount = 0;

    void OnButtonClick();
    void OnOutsideClick();
    DESCRIBED(ButtonClickParticle, particleGroupsComboFx, particleGroupsPerfectLineTop, particleGroupsPerfectLineBottom,
              particleGroupMiss, streakThresholds, hitObject, missObject, streakText)

private:
    void OnFrame() override;
    void UpdateStreakText() const;
};

}  // namespace game
