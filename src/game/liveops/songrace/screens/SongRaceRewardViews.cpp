#include "game/liveops/songrace/screens/SongRaceRewardViews.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {
namespace {

struct Prize {
    engine::Ref<engine::Sprite> icon;
    std::string amount, name;
};

// What a row holds, songs first.
std::vector<Prize> PrizesOf(const SongRaceRewardConfig& config, const SongRaceRewardIcons& icons) {
    std::vector<Prize> prizes;
    const auto add = [&](int amount, const auto& icon, const std::string& text, const char* name) {
        if (amount >= 1) prizes.push_back({icon, text, LocalizationData::Get(name)});
    };
    add(config.SongReward, icons.song, "×" + std::to_string(config.SongReward), "race.song");
    add(config.AvatarReward, icons.avatar, "×" + std::to_string(config.AvatarReward), "race.avatar");
    add(config.ReviveReward, icons.revive, LocalizationData::Fill("amount.minutes", {{"{0}", config.ReviveReward}}),
        "race.revive");
    return prizes;
}

engine::PerRun<engine::Ref<SongRaceRankRewardChest>> openChest;

}  // namespace

void SongRaceRewardItem::SetData(engine::Ref<engine::Sprite> icon, std::string amountText,
                                 const std::string& name) const {
    if (_iconImage) {
        _iconImage->sprite = icon;
        _iconImage->SetEnabled(icon != nullptr);
    }
    if (_amountText) _amountText->text = std::move(amountText);
    if (_nameText) _nameText->SetText(name);
}

void SongRaceRewardItem::ApplyRewardConfig(const SongRaceRewardConfig& config, const SongRaceRewardIcons& icons) const {
    const std::vector<Prize> prizes = PrizesOf(config, icons);
    const Prize best = prizes.empty() ? Prize() : prizes.front();
    SetData(best.icon, best.amount, best.name);
}

void SongRaceTopRewardStrip::SetRewards(const SongRaceRewardConfig& rank1, const SongRaceRewardConfig& rank2,
                                        const SongRaceRewardConfig& rank3) const {
    if (_rank1Item) _rank1Item->ApplyRewardConfig(rank1, _icons);
    if (_rank2Item) _rank2Item->ApplyRewardConfig(rank2, _icons);
    if (_rank3Item) _rank3Item->ApplyRewardConfig(rank3, _icons);
}

// ---------------------------------------------------------------- the case of a rank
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
    place.x = Owner().Parent()->ToLocal(lane.Position()).x;
    Owner().SetLocalPosition(place);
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
    _isBubbleVisible = false;
    engine::TheTweens().Kill(*_bubbleRoot);
    engine::ScaleTo(*_bubbleRoot, 0, 0.2).SetEase(engine::Ease::InBack).OnComplete({*this, [this] {
                                                                                        _bubbleRoot->SetActive(false);
                                                                                    }});
}

void SongRaceRankRewardChest::BuildBubbleContents() {
    for (engine::Entity* row : _bubbleContainer->Children()) engine::Destroy(*row);
    std::vector<Prize> prizes = PrizesOf(_config, _icons);
    if (_config.SongReward >= 1) std::ranges::rotate(prizes, prizes.begin() + 1);  // the song comes last here
    for (const Prize& prize : prizes) {
        if (_bubblePlusPrefab && &prize != &prizes.front()) engine::Copy(*_bubblePlusPrefab, _bubbleContainer.Get());
        engine::Copy(_bubbleItemPrefab->Owner(), _bubbleContainer.Get())
            .Get<SongRaceRewardItem>()
            ->SetData(prize.icon, prize.amount, prize.name);
    }
}

}  // namespace game
