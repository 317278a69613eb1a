#pragma once
#include <deque>

#include "engine/scene/Pool.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/sablestep/KeyActions.h"
#include "game/safemode/sablestep/maps/MapController.h"

namespace engine {
class Animator;
class Button;
class Collider;
class SpriteRenderer;
class Timeline;
}  // namespace engine

namespace game::sablestep {

class AttackController;
class CombatController;
class PauseController;
class PromptController;
class ScoreController;

// The player's character: lanes, jumps, swings, health and death. It also starts the fight's timeline and music.
class PlayerController final : public engine::Component {
public:
    // --- lanes
    int currentPosition = 2;
    std::vector<engine::Ref<engine::Entity>> playerPositions;
    engine::Ref<engine::Entity> sablestepEchoPrefab;
    engine::Ref<engine::SpriteRenderer> playerSprite, playerShadow;
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Entity> swingObject, inputPanel;
    GameModePlayerStats playerStats;  // set by the difficulty
    bool canMove = true, inAir = false, jumpedOver = false, swingHit = false, playing = true, canPause = false;
    int swingDirection = -1;  // the side to which the next jump or swing turns

    // --- the fight's start
    engine::Ref<engine::Timeline> combatTimeline;
    engine::Ref<engine::AudioSource> musicSource;
    float StartingDelay = 1.5f;  // seconds from the first attacks' time to the music, before the player's own delay
    float ConfigDelay = 0;

    // --- sounds
    engine::Ref<engine::AudioSource> audioSource;
    engine::Ref<engine::Clip> hurtSfx, deadSfx, swingSfx, missSfx, selectSfx;

    // --- health
    int health = 10;
    bool isImmune = false, death = false, indeathanimation = false;
    engine::Ref<engine::Entity> healthbarObject, healthbarCurrentObject, healthbarBackgroundObject;
    engine::Vec3 healthbarOffset{0, -0.35f, 0};
    float healthbarMaxSize = 0, healthbarSpeed = 3;  // a maximum of 0 takes the width of the bar as it is drawn

    // --- after death
    engine::Ref<engine::Animator> GameOverPanel, ripPanelSelector, ripPanelRetry, ripPanelQuit, ripPanelReturnMainMenu,
        ripTransition;
    engine::Ref<engine::Button> ripRetryButton, ripQuitButton;
    int ripPanelSelection = 0;  // 0 again, 1 menu

    // What a player can do.
    void DashLeftCallback() { Dash(-1); }
    void DashRightCallback() { Dash(1); }
    void JumpCallback();
    void SwingCallback();
    void PauseCallback();

    void TimelineCallback();
    void StartMusic(double position);  // below 0: so many seconds from now
    double MusicPosition() const;
    void PrepareWin();

    void TakeDamage(int damage, bool miss);
    void RecoverHealth(int ammount) { health = std::min(playerStats.maxHealth, health + ammount); }
    void Death();
    void ChangeRIPPanelSelection();
    void Restart();
    void Quit();
    void ShowHealthBar() { PaintHealthBar(1); }
    void HideHealthBar() { PaintHealthBar(0); }
    void UpdateHealthbar();

    void SwingSoundEffect() { PlaySound(swingSfx); }
    void MissSoundEffect() { PlaySound(missSfx); }
    void HurtSoundEffect() { PlaySound(hurtSfx); }
    void DeadSoundEffect() { PlaySound(deadSfx); }
    void SelectSoundEffect() { PlaySound(selectSfx); }
    DESCRIBED(PlayerController, currentPosition, playerPositions, sablestepEchoPrefab, playerSprite, swingObject,
              inputPanel, canMove, inAir, playing, canPause, StartingDelay, hurtSfx, deadSfx, swingSfx, missSfx,
              selectSfx, health, isImmune, death, healthbarObject, healthbarCurrentObject, healthbarBackgroundObject,
              healthbarOffset, healthbarMaxSize, healthbarSpeed, GameOverPanel, ripPanelSelector, ripPanelRetry,
              ripPanelQuit, ripPanelReturnMainMenu, ripTransition, ripRetryButton, ripQuitButton, ripPanelSelection,
              DashLeftCallback, DashRightCallback, JumpCallback, SwingCallback, PauseCallback)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnContactEnter(const engine::Contact& contact) override;
    void OnDisabled() override { keys_.Unbind(); }
    void OnAppPaused() override { PauseCallback(); }  // a phone call must not cost a life
    void FindOthers();
    void ListenToKeys();
    void ConfirmChoice();
    engine::Routine StartMap();

    bool MayAct() const { return !indeathanimation && canMove && !death; }
    void Dash(int lanes);
    void Turn();  // turns the figure to the side of the next jump or swing
    void JudgeJump();
    void JudgeSwing();
    void Miss();
    void MeetGround(AttackController& attack);
    void MeetWall(AttackController& attack);
    void BeHurtBy(AttackController& attack);
    engine::Routine Land();
    engine::Routine Swing();
    void LeaveEcho();
    void DropEchoes();

    void PlaySound(const engine::Ref<engine::Clip>& clip);
    void PaintHealthBar(float alpha) const;
    engine::Routine Immunity();
    engine::Routine Heal();
    engine::Routine DeathTimer();
    void Leave(engine::Ref<engine::Animator> overlay, safemode::SafeModeSceneName scene);
    engine::Routine OpenSoon(safemode::SafeModeSceneName scene);

    engine::Ref<ScoreController> scoreController;
    engine::Ref<PromptController> promptController;
    engine::Ref<CombatController> combatController;
    engine::Ref<PauseController> pauseController;
    engine::Ref<engine::Animator> swingAnimator;
    engine::Ref<engine::Collider> swingCollider;
    engine::Vec3 targetPosition{0};
    bool startedPlaying = false;
    bool hasWon_ = false;
    bool isSafe_ = false;    // the fight is won or left: nothing hurts any more
    double musicStart_ = 0;  // on the sound clock
    engine::Started landing_, swinging_, immunity_, healing_, leaving_;
    BoundKeys keys_;
    struct Echo {
        engine::Ref<engine::Entity> object;
        double until;
    };
    engine::Pool echoPool_;
    std::deque<Echo> echoes_;
};

}  // namespace game::sablestep
