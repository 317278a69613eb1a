#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/liveops/songrace/SongRaceTables.h"
#include "game/liveops/songrace/screens/SongRaceRewardIcons.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

class SongRaceRewardItem;
class VisualState;

// The case above the lane of a rank that wins something. A tap shows all that is in it; one bubble is open at a time.
class SongRaceRankRewardChest : public engine::Component {
public:
    int _targetRank = 1;
    SongRaceRewardIcons _icons;
    engine::Ref<SongRaceRewardItem> _rewardItem;
    engine::Ref<engine::Button> _chestButton;
    engine::Ref<engine::Entity> _bubbleRoot, _bubbleContainer;
    engine::Ref<SongRaceRewardItem> _bubbleItemPrefab;
    engine::Ref<engine::Entity> _bubblePlusPrefab;
    float _bubbleAutoHideSeconds = 3;
    engine::Ref<VisualState> _bubbleVS;  // 1: it grows to the right

    int TargetRank() const { return _targetRank; }
    void SetReward(const SongRaceRewardConfig& config);
    void MoveToLane(const engine::Entity& lane, int laneIndex, int totalLanes);
    void ToggleBubble();
    DESCRIBED(SongRaceRankRewardChest, _targetRank, _icons, _rewardItem, _chestButton, _bubbleRoot, _bubbleContainer,
              _bubbleItemPrefab, _bubblePlusPrefab, _bubbleAutoHideSeconds, _bubbleVS)

private:
    void OnCreated() override;
    void OnDisabled() override;
    void ShowBubble();
    void HideBubble();
    void BuildBubbleContents();

    SongRaceRewardConfig _config;
    engine::Tween autoHide_;
    bool _isBubbleVisible = false;
};

}  // namespace game
