// Lanes, jumps, swings and contacts with attacks. PlayerHealth.cpp has damage, death and the ways out.
#include "game/safemode/sablestep/player/PlayerController.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/motion/animators/Animator.h"
#include "engine/motion/timelines/Timeline.h"
#include "engine/sound/Sound.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/sablestep/MoveTowards.h"
#include "game/safemode/sablestep/Utils.h"
#include "game/safemode/sablestep/fight/AttackController.h"
#include "game/safemode/sablestep/fight/CombatController.h"
#include "game/safemode/sablestep/fight/PauseController.h"
#include "game/safemode/sablestep/fight/PromptController.h"
#include "game/safemode/sablestep/fight/ScoreController.h"

namespace game::sablestep {
namespace {

constexpr float kStepSpeed = 8;     // units a second
constexpr double kInTheAir = 0.23;  // seconds of a jump
constexpr double kEchoSeconds = 0.5;

}  // namespace

// ---------------------------------------------------------------- the start of a fight
void PlayerController::FindOthers() {
    combatController = engine::TheWorld().FindAny<CombatController>();
    const engine::Entity& fight = combatController->Owner();
    combatTimeline = combatController->combatTimeline;
    musicSource = combatController->musicSource;
    pauseController = fight.Get<PauseController>();
    scoreController = fight.Get<ScoreController>();
    promptController = engine::TheWorld().FindAny<PromptController>();
    animator = Owner().Get<engine::Animator>();
    audioSource = Owner().Get<engine::AudioSource>();
    swingAnimator = swingObject->Get<engine::Animator>();
    swingCollider = swingObject->Get<engine::Collider>();
    playerShadow = Owner().Child(0).Get<engine::SpriteRenderer>();
}

void PlayerController::OnFirstFrame() {
    FindOthers();
    targetPosition = Owner().Position();
    const engine::Preferences& kept = engine::ThePreferences();
    ConfigDelay = kept.Float("config-delay");
    combatController->ReadMods();
    if (combatController->modSuddendeath) playerStats.maxHealth = 1;
    health = playerStats.maxHealth;
    playerShadow->color = playerStats.shadowBaseColor;
    audioSource->SetVolume(audioSource->Volume() * kept.Float("config-volumesfx", 1));

    for (const auto& [button, leave] :
         {std::pair(ripRetryButton, &PlayerController::Restart), std::pair(ripQuitButton, &PlayerController::Quit)}) {
        button->clicked.Clear();
        button->clicked += {this, leave};
    }
    if (inputPanel) inputPanel->SetActive(true);
    for (const engine::Ref<engine::Entity>& point : playerPositions) point->SetParent(nullptr);
    ripTransition->Owner().SetActive(false);
    ripPanelReturnMainMenu->Owner().SetActive(false);
    ListenToKeys();

    combatTimeline->played -= {this, &PlayerController::TimelineCallback};
    combatTimeline->played += {this, &PlayerController::TimelineCallback};
    combatTimeline->Play();
}

void PlayerController::ListenToKeys() {
    keys_.Bind(KeyAction::DashLeft, {this, &PlayerController::DashLeftCallback});
    keys_.Bind(KeyAction::DashRight, {this, &PlayerController::DashRightCallback});
    keys_.Bind(KeyAction::Jump, {this, &PlayerController::JumpCallback});
    keys_.Bind(KeyAction::Swing, {this, &PlayerController::SwingCallback});
    keys_.Bind(KeyAction::Pause, {this, &PlayerController::PauseCallback});
    keys_.Bind(KeyAction::Confirm, {this, &PlayerController::ConfirmChoice});
}

// Called whenever the timeline starts. Only the first time starts the map; later ones end a pause.
void PlayerController::TimelineCallback() {
    if (std::exchange(startedPlaying, true)) return;
    canPause = false;
    StartMusic(ConfigDelay - StartingDelay - 1);
    combatTimeline->Pause();
    Start(StartMap());
}
engine::Routine PlayerController::StartMap() {
    co_await engine::UnscaledSeconds(1);
    combatTimeline->Play();
    canPause = true;
}

void PlayerController::StartMusic(double position) {
    const double now = engine::TheSound().Now();
    musicStart_ = now - position;
    if (position >= musicSource->Length()) return;  // paused after the end of the music
    musicSource->SetTime(std::max(0.0, position));
    musicSource->PlayAt(std::max(now, musicStart_));
}
double PlayerController::MusicPosition() const { return engine::TheSound().Now() - musicStart_; }

// ---------------------------------------------------------------- each frame
void PlayerController::OnFrame() {
    if (canMove && glm::distance(Owner().Position(), targetPosition) > kArrived) {
        MoveTowards(Owner(), targetPosition, kStepSpeed);
    }
    const engine::Vec3 scale = swingObject->LocalScale();
    swingObject->SetPosition(Owner().Position());
    swingObject->SetLocalScale({swingDirection, scale.y, scale.z});
    if (healthbarObject) {
        healthbarObject->SetPosition(Owner().Position() + healthbarOffset);
        UpdateHealthbar();
    }
    DropEchoes();
    if (!inAir && !death && !hasWon_) LeaveEcho();
}

void PlayerController::LeaveEcho() {
    engine::Entity& echo = echoPool_.Take(*sablestepEchoPrefab, swingObject->Parent());
    echo.SetPosition(Owner().Position());
    echo.SetLocalScale(Owner().LocalScale());
    echo.Get<engine::SpriteRenderer>()->sprite = playerSprite->sprite;
    echoes_.push_back({echo, engine::TheClock().time + kEchoSeconds});
}
void PlayerController::DropEchoes() {
    while (!echoes_.empty() && engine::TheClock().time >= echoes_.front().until) {
        if (echoes_.front().object) echoPool_.Return(*echoes_.front().object);
        echoes_.pop_front();
    }
}

// ---------------------------------------------------------------- what a player can do
void PlayerController::Dash(int lanes) {
    if (indeathanimation) return;
    if (!canMove) {
        if (death) ChangeRIPPanelSelection();
        else if (hasWon_) scoreController->ChangeChoice();
        return;
    }
    const int lane = currentPosition + lanes;
    if (lane < 0 || lane >= kLanes) return;
    currentPosition = lane;
    targetPosition = playerPositions.at(static_cast<std::size_t>(lane))->Position();
    animator->SetTrigger(Utils::AnimatorMove);
    Owner().SetLocalScale({lanes < 0 ? 1 : -1, 1, 1});
}

void PlayerController::Turn() {
    Owner().SetLocalScale({swingDirection, 1, 1});
    swingDirection = -swingDirection;
}

// A press during a jump first judges that jump.
void PlayerController::JumpCallback() {
    if (!MayAct()) return;
    animator->SetTrigger(Utils::AnimatorJump);
    inAir = true;
    if (!landing_.Done()) {
        landing_.End();
        JudgeJump();
        if (death) return;
    }
    jumpedOver = false;
    Turn();
    landing_ = Start(Land());
}
engine::Routine PlayerController::Land() {
    playerShadow->color = playerStats.shadowJumpColor;
    co_await engine::Seconds(kInTheAir);
    inAir = false;
    playerShadow->color = playerStats.shadowBaseColor;
    JudgeJump();
}
void PlayerController::JudgeJump() {
    if (!jumpedOver) Miss();
}

void PlayerController::SwingCallback() {
    if (!MayAct()) return;
    animator->SetTrigger(Utils::AnimatorSwing);
    swingCollider->SetEnabled(true);
    if (!swinging_.Done()) {
        swinging_.End();
        JudgeSwing();
        if (death) return;
    }
    swingHit = false;
    swinging_ = Start(Swing());
    Turn();
    swingAnimator->SetTrigger(Utils::AnimatorSwing);
}
engine::Routine PlayerController::Swing() {
    co_await engine::Seconds(playerStats.swingDuration);
    swingCollider->SetEnabled(false);
    JudgeSwing();
}
void PlayerController::JudgeSwing() {
    if (!swingHit) return Miss();
    promptController->SpawnPromptCool(currentPosition);
    RecoverHealth(2);
}

// A jump or swing that met nothing. It costs nothing until the first attack has been scored.
void PlayerController::Miss() {
    if (scoreController->allAttacks <= 0 || isSafe_ || death) return;
    promptController->SpawnPromptMiss(currentPosition);
    scoreController->MissInput();
    TakeDamage(1, true);
}

void PlayerController::PauseCallback() {
    if (canPause && playing && !death && !isSafe_) pauseController->Pause();
}

// ---------------------------------------------------------------- attacks that touch the player
void PlayerController::OnContactEnter(const engine::Contact& contact) {
    const engine::Entity& other = contact.other.Owner();
    auto* attack = other.Get<AttackController>();
    if (!attack || attack->countered || death || isSafe_) return;
    if (other.tag == kAttackGround) MeetGround(*attack);
    else if (other.tag == kAttackWall) MeetWall(*attack);
}

void PlayerController::MeetGround(AttackController& attack) {
    if (!attack.laser && inAir) {
        attack.jumped = jumpedOver = true;
        return promptController->SpawnPromptCool(currentPosition);
    }
    attack.hit = true;
    if (!isImmune) BeHurtBy(attack);
}
void PlayerController::MeetWall(AttackController& attack) {
    jumpedOver = true;
    if (isImmune) return;
    attack.hit = true;
    BeHurtBy(attack);
}
void PlayerController::BeHurtBy(AttackController& attack) {
    TakeDamage(attack.attackDamage, false);
    promptController->SpawnPromptOuch(currentPosition);
    if (!death) animator->SetTrigger(Utils::AnimatorHurt);
}

// ---------------------------------------------------------------- the win
void PlayerController::PrepareWin() {
    canMove = false;
    hasWon_ = isSafe_ = true;
    animator->SetTrigger(Utils::AnimatorWin);
    if (inputPanel) inputPanel->SetActive(false);
}

}  // namespace game::sablestep
