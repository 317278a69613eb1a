/*
 * Shows the album's progress, its completion state and its rewards, reading all of it from the
 * manager on each refresh. A new set id, an unlocked song, a closed reveal popup or a sticker
 * exchange leads to UpdateUI, which sets bar, text and claim button at once and the reward items
 * two frames later. The subscriptions live from enabling to disabling.
 */
#include "game/liveops/album/book/ArtistCollectionMainHeader.h"

#include "engine/base/text/Format.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/book/AlbumProgress.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/ui/widgets/SimpleItemUI.h"

namespace game {

void ArtistCollectionMainHeader::OnCreated() {
    if (_rewardItem) _rewardItem->Owner().SetActive(false);
    if (_claimButton) _claimButton->clicked += {this, &ArtistCollectionMainHeader::OnClaimButtonClick};
}

void ArtistCollectionMainHeader::OnEnabled() {
    // A manager that is not initialized, such as the stand-by, gets no subscriptions;
    // SetCollectionSetId still refreshes the header.
    if (!_signalBus || !_manager->IsInitialized()) return;
    messages_.Add(MessageBusType::UnlockNewSong,  // it may have been the last one
                  {*this, [this](const Message&) { UpdateUI(); }});
    subscriptions_
        .Add(_signalBus->Subscribe<OnCollectionRevealPopupClose>(
            {*this, [this](const OnCollectionRevealPopupClose&) { UpdateUI(); }}))
        .Add(_signalBus->Subscribe<OnExchangeArtistSticker>(
            {*this, [this](const OnExchangeArtistSticker&) { Start(UpdateLater()); }}));
}

// Lets two frames pass, so the album is not read while the exchange signal is still being handled.
engine::Routine ArtistCollectionMainHeader::UpdateLater() {
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    UpdateUI();
}

void ArtistCollectionMainHeader::SetCollectionSetId(std::string id) {
    _collectionSetId = std::move(id);
    UpdateUI();
}

void ArtistCollectionMainHeader::UpdateUI() {
    const auto [complete, all] = AlbumProgress::Of(*_manager);
    // The bar never drops below a tenth: 3 of 100 shows as 0.1, not 0.03. A total of zero leaves
    // it alone, which also avoids dividing by zero.
    if (all > 0 && _progressSlider)
        _progressSlider->Set(std::clamp(static_cast<float>(complete) / static_cast<float>(all), 0.1f, 1.0f));
    if (_progressText) _progressText->text = engine::Format("{0}/{1}", complete, all);
    UpdateCompletion();
    // An earlier run is ended first, so that two quick refreshes do not both work on items_.
    rewards_.End();
    rewards_ = StartStep(UpdateRewards());
}

// An album whose layout has lost a page has no prize.
void ArtistCollectionMainHeader::UpdateCompletion() const {
    // Each flag builds on the one before: without a row nothing is complete, and only a complete
    // set can show as claimed.
    const bool hasPrize = !_manager->GetCollectionConfigFromId(_collectionSetId).CollectionSetId.empty();
    const bool isComplete = hasPrize && _manager->IsCollectionSetComplete(_collectionSetId);
    const bool isClaimed = isComplete && _manager->IsCollectionSetRewardClaimed(_collectionSetId);
    ActiveWhen::Apply(_activeWhenCompleteObjs, isComplete);
    if (isComplete) ActiveWhen::Apply(_activeWhenClaimObjs, isClaimed);
    if (_claimButton) _claimButton->SetInteractable(_manager->CanClaimReward(_collectionSetId));
    if (!_fillBarEffect) return;
    // Switched off before on, so an effect that is already showing is activated afresh.
    _fillBarEffect->Owner().SetActive(false);
    _fillBarEffect->Owner().SetActive(isComplete);
}

engine::Routine ArtistCollectionMainHeader::UpdateRewards() {
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    const std::vector<Item> rewards = _manager->GetRewards(_collectionSetId);
    // An empty list still goes on if items are showing, because they have to be removed.
    if (!_rewardItem || (rewards.empty() && items_.empty())) co_return;
    const bool hasChanged = items_.size() != rewards.size();
    engine::Entity* parent = _rewardItem->Owner().Parent() ? _rewardItem->Owner().Parent() : &Owner();
    while (items_.size() > rewards.size()) {
        engine::Destroy(items_.back()->Owner());
        items_.pop_back();
    }
    while (items_.size() < rewards.size()) {
        engine::Entity& copy = engine::Copy(_rewardItem->Owner(), parent);
        // The template was switched off in OnCreated, so its copies have to be switched on.
        copy.SetActive(true);
        items_.emplace_back(copy.Get<SimpleItemUI>());
    }
    // Existing items are filled again too, since amounts can change while their number stays the
    // same. An id without an icon gets null.
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        const auto icon = _rewardIcons.find(rewards[i].Id);
        items_[i]->UpdateData(engine::Format("×{0:N0}", rewards[i].Amount()), rewards[i].Id, "",
                              icon == _rewardIcons.end() ? nullptr : icon->second);
    }
    if (!hasChanged) co_return;
    LogV2::Log("Rebuild parent");
    engine::LayoutNow(*parent);
}

void ArtistCollectionMainHeader::OnClaimButtonClick() {
    // The button's state dates from the last refresh, so the claim is checked again at the click.
    if (!_manager->CanClaimReward(_collectionSetId)) return;
    _manager->RewardForCompleteSet(_collectionSetId);
    UpdateCompletion();
}

}  // namespace game
