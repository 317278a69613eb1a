/*
 * Drives one chest above a race track and the bubble that lists its prizes. SetReward stores the
 * prizes, MoveToLane places the chest, and a tap runs ToggleBubble. The chests share openChest,
 * through which the one tapped hides the bubble of another. A bubble goes away on a second tap,
 * after a set time, or when the component is disabled.
 */
#include "game/liveops/songrace/screens/SongRaceRankRewardChest.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/widgets/Button.h"
#include "game/liveops/songrace/screens/SongRaceRewardItem.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<SongRaceRankRewardChest>> openChest;

}  // namespace

void SongRaceRankRewardChest::OnCreated() {
    _chestButton->clicked += {this, &SongRaceRankRewardChest::ToggleBubble};
    _bubbleRoot->SetActive(false);
}

void SongRaceRankRewardChest::OnDisabled() {
    autoHide_.Kill();
    _isBubbleVisible = false;
    _bubbleRoot->SetActive(false);
}

void SongRaceRankRewardChest::SetReward(const SongRaceRewardConfig& config) {
    _config = config;
    if (_rewardItem) _rewardItem->ApplyRewardConfig(config, _icons);
}

void SongRaceRankRewardChest::MoveToLane(const engine::Entity& lane, int laneIndex, int totalLanes) {
    engine::Vec3 place = Owner().LocalPosition();
    // The lane's position is turned into the parent's coordinates, and only x is taken, so the
    // chest keeps its height.
    place.x = Owner().Parent()->ToLocal(lane.Position()).x;
    Owner().SetLocalPosition(place);
    // Of 5 lanes, 0 to 2 give state 1 (2 * 2 < 5), while 3 and 4 give 0; the middle lane counts as
    // left.
    if (_bubbleVS) _bubbleVS->SetState(laneIndex * 2 < totalLanes ? 1 : 0);
}

void SongRaceRankRewardChest::ToggleBubble() {
    if (*openChest && openChest->Get() != this) (*openChest)->HideBubble();
    if (_isBubbleVisible) HideBubble();
    else ShowBubble();
}

void SongRaceRankRewardChest::ShowBubble() {
    *openChest = this;
    _isBubbleVisible = true;
    Owner().SetSiblingIndex(Owner().Parent()->ChildCount());
    BuildBubbleContents();
    _bubbleRoot->SetActive(true);
    engine::TheTweens().Kill(*_bubbleRoot);
    engine::ScaleTo(*_bubbleRoot, 1, 0.3).From(engine::Vec3(0)).SetEase(engine::Ease::OutBack);
    autoHide_.Kill();
    autoHide_ = engine::After(_bubbleAutoHideSeconds, {this, &SongRaceRankRewardChest::HideBubble});
}

void SongRaceRankRewardChest::HideBubble() {
    autoHide_.Kill();
    // Set at once, not after the shrinking, so a tap during those 0.2 seconds opens the bubble
    // again.
    _isBubbleVisible = false;
    engine::TheTweens().Kill(*_bubbleRoot);
    engine::ScaleTo(*_bubbleRoot, 0, 0.2).SetEase(engine::Ease::InBack).OnComplete({*this, [this] {
                                                                                        _bubbleRoot->SetActive(false);
                                                                                    }});
}

void SongRaceRankRewardChest::BuildBubbleContents() {
    for (engine::Entity* row : _bubbleContainer->Children()) engine::Destroy(*row);
    std::vector<SongRacePrize> prizes = _icons.PrizesOf(_config);
    const int songs = (_config.SongReward >= 1) + (_config.CoinReward >= 1);
    // PrizesOf lists songs, coins, avatars and revive time, leaving out what is below 1. With all
    // four, songs is 2 and the order becomes avatars, revive time, songs, coins. The count must
    // use the same limits as PrizesOf.
    std::ranges::rotate(prizes, prizes.begin() + songs);  // songs and coins come last in the bubble
    for (const SongRacePrize& prize : prizes) {
        if (_bubblePlusPrefab && &prize != &prizes.front()) engine::Copy(*_bubblePlusPrefab, _bubbleContainer.Get());
        engine::Copy(_bubbleItemPrefab->Owner(), _bubbleContainer.Get())
            .Get<SongRaceRewardItem>()
            ->SetData(prize.icon, prize.amount, prize.name);
    }
}

}  // namespace game
