#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/liveops/songrace/SongRaceTables.h"

namespace engine {
class Button;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class MoveTextBox;
class VisualState;

// What stands for each kind of prize.
struct SongRaceRewardIcons {
    engine::Ref<engine::Sprite> song, avatar, revive;
    DESCRIBED(SongRaceRewardIcons, song, avatar, revive)
};

// One prize: a picture, how much of it, and what it is.
class SongRaceRewardItem : public engine::Component {
public:
    engine::Ref<engine::Image> _iconImage;
    engine::Ref<engine::Label> _amountText;
    engine::Ref<MoveTextBox> _nameText;

    void SetData(engine::Ref<engine::Sprite> icon, std::string amountText, const std::string& name) const;
    void ApplyRewardConfig(const SongRaceRewardConfig& config, const SongRaceRewardIcons& icons) const;  // the best one
    DESCRIBED(SongRaceRewardItem, _iconImage, _amountText, _nameText)
};

// The prizes of the first three, at the top of the race.
class SongRaceTopRewardStrip : public engine::Component {
public:
    SongRaceRewardIcons _icons;
    engine::Ref<SongRaceRewardItem> _rank1Item, _rank2Item, _rank3Item;

    void SetRewards(const SongRaceRewardConfig& rank1, const SongRaceRewardConfig& rank2,
                    const SongRaceRewardConfig& rank3) const;
    DESCRIBED(SongRaceTopRewardStrip, _icons, _rank1Item, _rank2Item, _rank3Item)
};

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
