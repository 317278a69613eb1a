#include "game/safemode/sablestep/fight/ScoreController.h"

#include <fmt/format.h>

#include "engine/base/text/ParseNumber.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/sablestep/Tagged.h"
#include "game/safemode/sablestep/TwoLines.h"
#include "game/safemode/sablestep/Utils.h"
#include "game/safemode/sablestep/fight/CombatController.h"
#include "game/safemode/sablestep/fight/PauseController.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {
namespace {

void Show(const engine::Ref<engine::Label>& label, std::string text) {
    if (label) label->text = std::move(text);
}
std::string InBrackets(int score) { return "[" + ScoreText(score) + "]"; }

// Grades by accuracy: each begins above its limit. S needs 100.
struct GradeStep {
    float above;
    const char* grade;
};
constexpr GradeStep kGrades[] = {{98, "A"}, {96, "B"}, {94, "C"}, {-1e9f, "D"}};

}  // namespace

void ScoreController::OnFirstFrame() {
    combatController = Owner().Get<CombatController>();
    pauseController = Owner().Get<PauseController>();
    combatController->ReadMods();
    const auto bind = [&](const engine::Ref<engine::Button>& button, const engine::Delegate<void()>& call) {
        if (!button) return;
        button->clicked.Clear();
        button->clicked += call;
    };
    bind(winReturnButton, {this, &ScoreController::BackToMenu});
    bind(winRetryButton, {this, &ScoreController::RetrySong});
    const GameModeCombatStats& stats = combatController->combatStats;
    if (combatController->modPhantoms) TakeMod(stats.multiPhantoms, modPhantomsPrefab);
    if (combatController->modApprentice) TakeMod(stats.multiApprentice, modApprenticePrefab);
    else if (combatController->modSuddendeath) TakeMod(stats.multiSuddenDeath, modSuddenDeathPrefab);
    UpdateLayout();
}
void ScoreController::TakeMod(float factor, const engine::Ref<engine::Entity>& icon) {
    difficultyMod *= factor;
    if (icon && modPanel) engine::Copy(*icon, modPanel.Get());
}

// ---------------------------------------------------------------- what attacks and inputs are worth
int ScoreController::CalculatedHitValue(int baseValue, int combo, float difficultyMod) {
    return static_cast<int>((difficultyMod * static_cast<float>(combo) / 25 + 1) * static_cast<float>(baseValue));
}

void ScoreController::Avoided(int& counter, int value) {
    highCombo = std::max(highCombo, ++currentCombo);
    ++allAttacks;
    ++counter;
    currentScore += CalculatedHitValue(value, currentCombo, difficultyMod);
    CalculateValue();
    UpdateLayout();
}
void ScoreController::AttackDodged() { Avoided(dodgedAttacks, dodgeValue); }
void ScoreController::AttackJumped() { Avoided(jumpedAttacks, jumpValue); }
void ScoreController::AttackCountered() { Avoided(counteredAttacks, counterValue); }

void ScoreController::AttackLaser() {
    currentScore += CalculatedHitValue(laserValue, currentCombo, difficultyMod);
    CalculateValue();
    UpdateLayout();
}
void ScoreController::AttackHit() {
    currentCombo = 0;
    ++allAttacks;
    ++hurtAttacks;
    CalculateValue();
    UpdateLayout();
}
void ScoreController::MissInput() {
    currentCombo = 0;
    ++missedInputs;
    CalculateValue();
    UpdateLayout();
}

void ScoreController::CalculateValue() {
    if (allAttacks == 0) return;  // only laser pieces so far, which have no accuracy
    const int avoided = dodgedAttacks + counteredAttacks + jumpedAttacks - missedInputs;
    accuracy = static_cast<float>(avoided) / static_cast<float>(allAttacks) * 100;
    constexpr float kNearlyAll = 100 - 1e-3f;
    grade = accuracy >= kNearlyAll
                ? "S"
                : std::ranges::find_if(kGrades, [&](const GradeStep& step) { return accuracy > step.above; })->grade;
}

void ScoreController::UpdateLayout() const {
    Show(comboContainer, "x" + std::to_string(currentCombo));
    Show(scoreContainer, InBrackets(currentScore));
    Show(debugAllAttacks, Said("All") + ": " + std::to_string(allAttacks));
    Show(debugHurtAttacks, Said("Hurt") + ": " + std::to_string(hurtAttacks));
    Show(debugAccContainer, fmt::format("{}: {:03.0f}%", Said("Acc"), accuracy));
    Show(debugHighCombo, Said("HC") + ": " + std::to_string(highCombo));
    Show(gradeContainer, grade);
}

// ---------------------------------------------------------------- the win
void ScoreController::PrepareWin() {
    const auto count = [](const engine::Ref<engine::Label>& label, const std::string& name, int number) {
        Show(label, NumberAbove(name + std::to_string(number)));
    };
    Show(winGrade, grade);
    count(winSlash, "slash: ", counteredAttacks);
    count(winHurt, "hurt: ", hurtAttacks);
    count(winJump, "jump: ", jumpedAttacks);
    count(winMiss, "miss: ", missedInputs);
    Show(winScore, InBrackets(currentScore));
    const bool isHighscore = CheckScore();
    if (newHSObj) newHSObj->SetActive(isHighscore);
    for (const auto& counter : {scoreContainer, comboContainer, gradeContainer}) {  // the result shows them now
        if (counter) counter->Owner().SetActive(false);
    }
    if (modPanel) modPanel->SetActive(false);
    if (winPanel) winPanel->SetTrigger(Utils::AnimatorShow);
}

bool ScoreController::CheckScore() const {
    const engine::Ref<MapController> map = combatController->baseMap;
    if (!map) return false;
    const Highscore kept = map->GetHighscore(combatController->combatStats.mapDifficulty);
    if (engine::ParseNumber<int>(kept.score).value_or(0) >= currentScore) return false;
    std::string mods;
    if (combatController->modPhantoms) mods += "P";
    if (combatController->modApprentice) mods += "A";
    else if (combatController->modSuddendeath) mods += "H";
    map->SetHighscore(combatController->combatStats.mapDifficulty, ScoreText(currentScore), grade, mods);
    return true;
}

void ScoreController::PlayConfirm() {
    engine::AudioSource& source = *combatController->playerController->audioSource;
    source.SetClip(pauseController->setSelectionSfx);
    source.Play();
}
void ScoreController::BackToMenu() {
    PlayConfirm();
    pauseController->Quit();
}
void ScoreController::RetrySong() {
    PlayConfirm();
    pauseController->Retry();
}

void ScoreController::ChangeChoice() {
    constexpr float kChosen = 1.08f, kOther = 0.9f;
    Choice()->Owner().SetLocalScale(engine::Vec3(kOther));
    choosesReturn_ = !choosesReturn_;
    Choice()->Owner().SetLocalScale(engine::Vec3(kChosen));
    combatController->playerController->audioSource->PlayOneShot(pauseController->changeSelectionSfx);
}
void ScoreController::ConfirmChoice() const { Choice()->Click(); }

void ScoreController::FindReferencesFromTags() {
    TakeTagged(comboContainer, "cont-combo");
    TakeTagged(scoreContainer, "cont-score");
    TakeTagged(gradeContainer, "cont-grade");
    TakeTagged(debugAccContainer, "debug-acc");
    TakeTagged(debugHurtAttacks, "debug-hurt");
    TakeTagged(debugAllAttacks, "debug-all");
    TakeTagged(debugHighCombo, "debug-highcombo");
    TakeTagged(modPanel, "ui-mod-panel");
    TakeTagged(winPanel, "ui-win-panel");
    TakeTagged(winGrade, "ui-win-grade");
    TakeTagged(winSlash, "ui-win-hit");
    TakeTagged(winHurt, "ui-win-hurt");
    TakeTagged(winJump, "ui-win-jump");
    TakeTagged(winScore, "ui-win-score");
    TakeTagged(winMiss, "ui-win-miss");
    TakeTagged(newHSObj, "ui-win-newhs");
    TakeTagged(winReturnButton, "ui-win-return");
    TakeTagged(winRetryButton, "ui-win-again");
    engine::Log("References found and assigned from tags!");
}

}  // namespace game::sablestep
