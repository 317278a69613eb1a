#pragma once
#include "engine/scene/Component.h"
#include "game/gameplay/engine/IShieldActivation.h"

namespace game {

class SpriteNumberItem;
class VisualState;
struct MessageBoxDataModel;

// The shields of a play, for players in their experiment. One that is used makes misses harmless for some seconds,
// which its badge counts down.
class ShieldActivation : public engine::Component, public IShieldActivation {
public:
    engine::Ref<engine::Entity> badge;
    engine::Ref<engine::Entity> missText;          // says that there was a miss; not for a shield after a revive
    engine::Ref<VisualState> missTextVisualState;  // its look: old or new
    engine::Ref<SpriteNumberItem> numberItem;      // seconds left
    float bufferAnim = 0.65f;                      // seconds that the badge needs to come and go
    float defaultMaxTime = 3;                      // seconds of a shield
    int BoostedShields = 0;                        // given from elsewhere

    void Setup() override;
    void SetupShieldOneTime() override;
    bool IsActive() const override { return Owner().Active(); }
    bool IsShieldActive() const { return _shieldActive; }
    bool NewGameplay() const override { return _newGameplay; }
    int RemainingShields() const { return realremainShield; }
    bool ActivateShield() override;
    void CountDownShield(float deltaTime) override;
    void HideShield();
    void QuitGameplay() override;  // asks the player first

    DESCRIBED(ShieldActivation, badge, missText, missTextVisualState, numberItem, bufferAnim, defaultMaxTime,
              BoostedShields)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void CheckShieldData();
    void SetLength(float buffer);
    void ShowShield();
    void SetTimer(float timeRemain);
    int GetMaxRevive() const;
    void ConfirmQuit();
    void Stay();
    engine::Task<> Ask(MessageBoxDataModel question);
    void StopAsking();

    bool _shieldActive = false, _newGameplay = false, isOneTime = false;
    bool knowsData_ = false, asking_ = false, isQuitGame = false;
    bool wasPlaying_ = false;  // when the question came; a round that was over stays over
    int realremainShield = 0;
    int maxTimerShown = 0;
    float maxTimeInvicible = 0, invicibleTimer = 0;  // seconds
};

}  // namespace game
