/*
 * Shows what a set pays and how complete it is, and pays it out on a tap. SetData stores manager
 * and bus, then SetBookId picks the set, subscribes and draws for the first time; both are needed
 * in that order. After that an artist signal for this set or an unlocked song leads back to
 * UpdateReward, which redraws the reward, the progress, the button and the objects tied to the
 * state. OnClaimClicked asks the manager again before it pays, then reports the claim and plays
 * the sounds.
 */
#include "game/liveops/album/book/CollectionRewardUI.h"

#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/sound/Clip.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"

namespace game {

namespace {
const char* TrueOrFalse(bool value) { return value ? "True" : "False"; }
}  // namespace

void CollectionRewardUI::SetData(IArtistCollectionManager* manager, SignalBus* signalBus) {
    _manager = manager;
    _signalBus = signalBus;
    // Created once and kept, so a later SetData does not replace it.
    if (!_analytic) _analytic.emplace(manager);
    if (!_claimButton) return;
    // A page calls SetData each time it is configured; removing first keeps a single handler, so
    // one tap makes one claim.
    _claimButton->clicked -= {this, &CollectionRewardUI::OnClaimClicked};
    _claimButton->clicked += {this, &CollectionRewardUI::OnClaimClicked};
}

void CollectionRewardUI::SetBookId(const std::string& collectionSetId) {
    _collectionSetId = collectionSetId;
    subscriptions_.Dispose();
    if (_signalBus) {
        subscriptions_
            .Add(_signalBus->Subscribe<OnNewArtistComplete>(
                {*this, [this](const OnNewArtistComplete& signal) { OnArtistChanged(signal.ArtistId); }}))
            .Add(_signalBus->Subscribe<OnExchangeArtistStickerComplete>(
                {*this, [this](const OnExchangeArtistStickerComplete& signal) { OnArtistChanged(signal.ArtistId); }}));
    }
    messages_.Clear();
    messages_.Add(MessageBusType::UnlockNewSong,  // it may have been the last one
                  {*this, [this](const Message&) { UpdateReward(); }});
    UpdateReward();
}

void CollectionRewardUI::OnDestroyed() {
    subscriptions_.Dispose();
    if (_analytic) _analytic->Dispose();
}

void CollectionRewardUI::OnArtistChanged(const std::string& artistId) {
    // Signals tell of artists from other sets as well; those are passed over.
    if (_manager->GetCollectionSetNameBaseOnArtist(artistId) == _collectionSetId) UpdateReward();
}

engine::Ref<engine::Sprite> CollectionRewardUI::GetRewardIcon(const std::string& itemName) const {
    const auto icon = _rewardIcons.find(itemName);
    return icon == _rewardIcons.end() ? nullptr : icon->second;
}

void CollectionRewardUI::UpdateReward() {
    const std::vector<Item> rewards = _manager->GetRewards(_collectionSetId);
    if (!rewards.empty()) {
        if (_rewardIconImage) _rewardIconImage->sprite = GetRewardIcon(rewards.front().Id);
        if (_rewardQuantity) _rewardQuantity->text = engine::Format("×{0:N0}", rewards.front().Amount());
    }
    const std::size_t total = _manager->GetArtistFragmentConfigsInSet(_collectionSetId).size();
    if (total == 0) return;
    const int complete = _manager->GetNumberCompleteStickerInSet(_collectionSetId);
    if (_progressSlider) _progressSlider->Set(static_cast<float>(complete) / static_cast<float>(total));
    if (_progressText) _progressText->text = engine::Format("{0}/{1}", complete, static_cast<int>(total));

    UpdateClaimButton();
    const bool isComplete = _manager->IsCollectionSetComplete(_collectionSetId);
    LogV2::Log(_collectionSetId + (isComplete ? ": Collection set is complete, activating objects accordingly."
                                              : ": Collection set is not complete, deactivating objects accordingly."));
    ActiveWhen::Apply(_activeWhenCompleteObjs, isComplete);
    // Comes after UpdateClaimButton, which may have turned the same objects on, and so has the
    // last word.
    ActiveWhen::Apply(_activeWhenClaimObjs, isComplete && _manager->IsCollectionSetRewardClaimed(_collectionSetId));
}

void CollectionRewardUI::UpdateClaimButton() {
    if (!_claimButton) return;
    const bool isClaimed = _manager->IsCollectionSetRewardClaimed(_collectionSetId);
    LogV2::Log(std::string("Collection set is claimed: ") + TrueOrFalse(isClaimed));
    if (isClaimed) return ActiveWhen::Apply(_activeWhenClaimObjs, true);
    Owner().SetActive(true);
    _claimButton->SetInteractable(_manager->CanClaimReward(_collectionSetId));
}

void CollectionRewardUI::OnClaimClicked() {
    const bool isComplete = _manager->IsCollectionSetComplete(_collectionSetId);
    const bool isClaimed = _manager->IsCollectionSetRewardClaimed(_collectionSetId);
    LogV2::Log("Claim button clicked for collection set: " + _collectionSetId +
               " is complete: " + TrueOrFalse(isComplete) + " is claimed: " + TrueOrFalse(isClaimed));
    // The manager's answer alone decides; the two flags above are read for the log.
    if (!_manager->CanClaimReward(_collectionSetId)) return;
    // The rewards are read before paying. Just the first is reported, and a set without one
    // reports a default item with amount 0.
    const std::vector<Item> rewards = _manager->GetCollectionConfigFromId(_collectionSetId).GetRewardDatas();
    const Item first = rewards.empty() ? Item() : rewards.front();
    _manager->RewardForCompleteSet(_collectionSetId);
    _analytic->LogStickerAlbumComplete(_manager->GetSetNameFromId(_collectionSetId), _collectionSetId, first.Id,
                                       rewards.empty() ? 0 : first.Amount());
    // UpdateClaimButton leaves the button as it is once the set counts as claimed, so it is locked
    // here first.
    _claimButton->SetInteractable(false);
    UpdateClaimButton();
    StartStep(PlayClaimSounds());
}

engine::Routine CollectionRewardUI::PlayClaimSounds() {
    // A copy, so the loop stays valid if the member changes during a wait.
    const std::vector<ClaimSound> sounds = _claimSoundDic;
    for (const ClaimSound& sound : sounds) {
        // Waits for the clip to load, not for its playing to end, so the sounds can overlap; a
        // clip that fails to load is left out.
        const auto clip = co_await AssetReferenceExtensions::SmartLoad<engine::Clip>(sound.clip);
        if (clip) AudioEffectManager::Instance().PlaySound(clip, sound.volume, false);
    }
}

}  // namespace game
