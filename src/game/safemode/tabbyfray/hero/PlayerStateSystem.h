#pragma once
#include "engine/draw/Sprite.h"
#include "engine/input/Key.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game::tabbyfray {

enum class E_PlayerState : std::int32_t { Normal, Heavy };
DESCRIBED_ENUM(E_PlayerState, Normal, Heavy)

struct StateProperties {
    engine::Ref<engine::Sprite> hatImage;
    engine::Color stateColor;
    DESCRIBED(StateProperties, hatImage, stateColor)
};

// The hero of the yard is light or heavy, and changes his hat for it. A change may have conditions.
class PlayerStateSystem final : public engine::Component {
public:
    using Condition = engine::Delegate<bool()>;
    float stateChangeCooldown = 1;
    engine::Key stateChangeKey = engine::Key::U;
    StateProperties normalProperties, heavyProperties;

    E_PlayerState CurrentState() const { return _currentState; }
    void TryChangeState();  // to the next one, when the last change is long enough ago
    void ChangeToNextState();
    void ChangeState(E_PlayerState newState);
    void ChangeStateNew(E_PlayerState state);  // at once, if that state's own conditions allow it
    void DebugChangeState() { TryChangeState(); }

    void AddStateChangeCondition(const Condition& condition);
    void AddStateChangeCondition(const Condition& condition, E_PlayerState state);
    void RemoveStateChangeCondition(const Condition& condition);
    void RemoveStateChangeCondition(const Condition& condition, E_PlayerState state);

    const StateProperties& GetPropertiesForState(E_PlayerState state) const;
    void ApplyStateProperties(E_PlayerState state);
    void OnStateEnter(E_PlayerState state) { ApplyStateProperties(state); }
    DESCRIBED(PlayerStateSystem, stateChangeCooldown, stateChangeKey, normalProperties, heavyProperties, TryChangeState)

private:
    void OnCreated() override;
    void OnDestroyed() override { listeners_.Clear(); }
    void OnFrame() override;
    static bool Holds(const std::vector<Condition>& conditions);
    E_PlayerState _currentState = E_PlayerState::Normal;
    std::vector<Condition> _stateChangeConditions;
    std::map<E_PlayerState, std::vector<Condition>> _stateChangeDic;
    double _lastStateChangeTime = 0;
    engine::Ref<engine::SpriteRenderer> _hatSpr;
    EventListeners listeners_;
};

}  // namespace game::tabbyfray
