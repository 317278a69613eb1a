#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

namespace game::sablestep {

class CombatController;
class PauseController;

// Counts one fight: score, combo, accuracy and grade. At a win it fills the win panel and keeps a new high score.
class ScoreController final : public engine::Component {
public:
    int dodgeValue = 100, jumpValue = 200, laserValue = 20, counterValue = 500;
    engine::Ref<engine::Entity> modApprenticePrefab, modPhantomsPrefab, modSuddenDeathPrefab;

    std::string grade;
    int currentScore = 0, currentCombo = 0, highCombo = 0;
    int allAttacks = 0, hurtAttacks = 0, dodgedAttacks = 0, counteredAttacks = 0, jumpedAttacks = 0, missedInputs = 0;
    float accuracy = 100, difficultyMod = 1;

    engine::Ref<engine::Entity> modPanel, newHSObj;
    engine::Ref<engine::Animator> winPanel;
    engine::Ref<engine::Label> scoreContainer, comboContainer, gradeContainer, debugAllAttacks, debugAccContainer,
        debugHurtAttacks, debugHighCombo, winGrade, winSlash, winHurt, winMiss, winJump, winScore;
    engine::Ref<engine::Button> winReturnButton, winRetryButton;

    void AttackDodged();
    void AttackJumped();
    void AttackCountered();
    void AttackLaser();
    void AttackHit();
    void MissInput();

    static int CalculatedHitValue(int baseValue, int combo, float difficultyMod);
    void CalculateValue();
    void UpdateLayout() const;
    void PrepareWin();
    bool CheckScore() const;  // whether it was a new high score, which is then kept
    void BackToMenu();
    void RetrySong();
    void ChangeChoice();         // by a key, between the two ways on
    void ConfirmChoice() const;  // presses the one that keys have chosen
    void FindReferencesFromTags();
    DESCRIBED(ScoreController, dodgeValue, jumpValue, laserValue, counterValue, modApprenticePrefab, modPhantomsPrefab,
              modSuddenDeathPrefab, grade, currentScore, currentCombo, highCombo, allAttacks, hurtAttacks,
              counteredAttacks, jumpedAttacks, missedInputs)

private:
    void OnCreated() override { FindReferencesFromTags(); }
    void OnFirstFrame() override;
    void TakeMod(float factor, const engine::Ref<engine::Entity>& icon);
    void Avoided(int& counter, int value);
    void PlayConfirm();
    const engine::Ref<engine::Button>& Choice() const { return choosesReturn_ ? winReturnButton : winRetryButton; }
    bool choosesReturn_ = false;
    engine::Ref<CombatController> combatController;
    engine::Ref<PauseController> pauseController;
};

}  // namespace game::sablestep
