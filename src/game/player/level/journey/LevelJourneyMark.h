#pragma once
#include "engine/motion/Sequence.h"
#include "game/kit/container/Injected.h"
#include "game/player/level/LevelSignals.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Clip;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class IPlayerLevelRewardService;
class IPlayerLevelService;
class SignalBus;
class VisualState;

struct LevelJourneyMarkData : BaseCellData {
    LevelJourneyMarkData() : BaseCellData(TypeCell::LevelJourneyMark) {}
    int Level = 0;
    int TotalExpRequirement = 0;  // all experience that it takes to get there
    int Amount = 0;               // how much of its first reward it gives
    int CoinsBesides = 0;         // coins that come with that reward
    float MarkProgress = 0;       // the part of the way to it, 0 to 1
    int MarkIndex = 0;
    int MarkProgressValue = 0;  // all the player's experience
    JourneyMarkRewardState RewardState = JourneyMarkRewardState::Locked;
    engine::Ref<engine::Sprite> Icon;
    bool IsLastIndex = false;
};

// One milestone of the journey, with the slur that climbs to it from the one below. Marks stand left and right by
// turns.
class LevelJourneyMark : public CellView, public Injected<LevelJourneyMark> {
public:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Label> _levelText, _amountText, _requirementText, _currentProgressText;
    engine::Ref<engine::Image> _slider;                 // a quarter of an ellipse, filled from below
    engine::Ref<engine::Entity> _currentProgressGroup;  // rides on its tip
    engine::Ref<VisualState> _visualState;              // named after JourneyMarkRewardState
    engine::Ref<VisualState> _completedBackgroundVS;    // "Normal", "LastIndex"
    engine::Ref<engine::Entity> _content, _hintPosition;
    engine::Ref<engine::Entity> _side;                  // mirrored for every other mark,
    std::vector<engine::Ref<engine::Entity>> _upright;  // and these within it once more
    engine::Ref<engine::Component> _tutorialBinding;
    engine::Ref<engine::Clip> _claimSound;
    float _progressAnimationSpeed = 5;  // bars a second

    void Construct(IPlayerLevelRewardService* rewards, IPlayerLevelService* levels, SignalBus* signalBus);
    void Refresh() override;
    void OnClickButtonCard() override;
    void ClaimMarkReward() const;
    engine::Sequence GetProgressAnimation(float from, float to, float speedIncrease);
    void SetProgress(float progress) const;
    void SetVisualState(std::optional<JourneyMarkRewardState> state) const;
    DESCRIBED(LevelJourneyMark, _icon, _levelText, _amountText, _requirementText, _currentProgressText, _slider,
              _currentProgressGroup, _visualState, _completedBackgroundVS, _content, _hintPosition, _side, _upright,
              _tutorialBinding, _claimSound, _progressAnimationSpeed)

private:
    const LevelJourneyMarkData* Mark() const { return DataAs<LevelJourneyMarkData>(); }
    void ShowPresentState() const;

    IPlayerLevelRewardService* rewards_ = nullptr;
    IPlayerLevelService* levels_ = nullptr;
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
