/*
 * Turns the count of unopened fragments into fragments of drawn artists when the reward signal
 * arrives. RewardFragment draws, merges doubles, adds them to the model, notes the stars owed,
 * opens the reveal popup and saves last. The album is thus already up to date when the popup
 * appears, and the popup only has to show the result and settle the duplicates.
 */
#include "game/liveops/album/pack/FragmentManager.h"

#include "engine/base/json/Json.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/ArtistCollectionModel.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/pack/ArtistRevealPopupData.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/views/SV_Root.h"

namespace game {

FragmentManager::FragmentManager(IArtistCollectionManager& artistCollectionDataManager, SignalBus& signalBus)
    : _artistCollectionDataManager(artistCollectionDataManager), _signalBus(signalBus) {
    subscription_ = signalBus.Subscribe<OnRewardArtistFragment>({this, &FragmentManager::RewardFragment});
}

// All of it happens in one frame, so a game that is killed has the fragments either in the pack or in the album.
void FragmentManager::RewardFragment(const OnRewardArtistFragment&) {
    ArtistCollectionModel& model = *_artistCollectionDataManager.Model();
    const int count = model.RuntimeArtistFragment();
    if (count <= 0) return;
    const std::vector<ArtistFragmentConfig> drawn = _artistCollectionDataManager.GetRandomArtistConfigs(count);
    LogV2::Log("Reward Fragment: " + engine::WriteJson(drawn));
    if (drawn.empty()) return;  // the pack waits for better tables
    // Older debts are settled before OweStars notes those of this pack.
    model.PayOwedStars();       // of a pack that nobody looked at
    _signalBus.Fire(OnResetArtistFragment());
    const std::vector<ArtistFragmentConfig> merged = NormalizeArtistConfigList(drawn);
    for (const ArtistFragmentConfig& entry : merged) {
        LogV2::Log("Collected fragment: " + entry.ArtistName);
        // Read before the fragments are added, so the signal marks the step to complete. With 3
        // needed, going from 2 to 4 fires it; going from 3 to 4 does not.
        const bool wasComplete = _artistCollectionDataManager.IsArtistEnough(entry.ArtistId);
        model.AddOwnArtistFragment(entry.ArtistId, entry.FragmentNumber);
        _signalBus.Fire(OnResetTempRewardItems());
        _signalBus.Fire(OnRewardTempArtist{entry.ArtistId});
        if (!wasComplete && _artistCollectionDataManager.IsArtistEnough(entry.ArtistId))
            _signalBus.Fire(OnNewArtistComplete{entry.ArtistId});
    }
    // Noted before the save, so the debt is kept even if the popup is never looked at; the next
    // pack then settles it.
    model.OweStars(merged);
    SV_Root::Instance().LoadPopup(PopupID::ArtistFragmentReveal,
                                  ArtistRevealPopupData{merged, &_artistCollectionDataManager, &_signalBus}, true, 0);
    // Comes last, so that the reset, the new fragments and the debt are saved together.
    PlayerDataService::Instance().ForceSave(true);
}

std::vector<ArtistFragmentConfig> FragmentManager::NormalizeArtistConfigList(
    const std::vector<ArtistFragmentConfig>& artistFragmentConfigs) {
    std::vector<ArtistFragmentConfig> merged;
    for (const ArtistFragmentConfig& drawn : artistFragmentConfigs) {
        const auto known = std::ranges::find(merged, drawn.ArtistId, &ArtistFragmentConfig::ArtistId);
        // Each drawn entry counts as one fragment, whatever FragmentNumber it came with. Draws of
        // A, B, A become A with 2 and B with 1; the other fields come from the first draw.
        if (known != merged.end()) ++known->FragmentNumber;
        else merged.emplace_back(drawn).FragmentNumber = 1;
    }
    return merged;
}

}  // namespace game
