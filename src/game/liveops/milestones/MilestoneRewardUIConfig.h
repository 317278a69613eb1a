#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Asset.h"
#include "game/config/features/EventFeatures.h"

namespace game {

// The pictures and texts of the lanterns' popup, and the icons of their rewards.
class MilestoneRewardUIConfig : public engine::Asset {
public:
    using Icon = engine::Ref<engine::Sprite>;

    Icon TitleTimeReward() const { return _titleTimeReward; }
    Icon TitlePlayReward() const { return _titlePlayReward; }
    const std::string& GuideTextSong() const { return _guideTextSong; }
    const std::string& GuideTextTime() const { return _guideTextTime; }
    Icon GetIcon(MilestoneRewardType type) const;
    Icon CurrencyRewardIcon() const { return _currencyRewardIcon; }

    DESCRIBED(MilestoneRewardUIConfig, _titleTimeReward, _titlePlayReward, _guideTextSong, _guideTextTime, _rewardIcons,
              _currencyRewardIcon)

private:
    Icon _titleTimeReward, _titlePlayReward;
    // Keys of texts, or texts.
    std::string _guideTextSong = "Keep play songs to unlock extra gifts",
                _guideTextTime = "Stay online to unlock extra gifts";
    std::map<MilestoneRewardType, Icon> _rewardIcons;
    Icon _currencyRewardIcon;
};

}  // namespace game
