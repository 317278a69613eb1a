/*
 * Shows how the race ended and passes what was won on to the reward display. OnSet has the manager
 * pay first and then settles the rank, which decides between the winning and the losing side;
 * OnAfterShow brings in the case and the button after short waits. A tap, the back key and, for
 * winners, a timer all lead to OnClaimButtonClicked, which acts once per OnSet, sends the rewards
 * by signal and closes. Since the payment is done by then, SetupRewards only describes it.
 */
#include "engine/draw/Sprite.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Template.h"
#include "engine/sound/Clip.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceAnalytics.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/rewards/items/GlobalItemRewardSignals.h"
#include "game/rewards/items/ItemManager.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

// How a race ended. The prize is paid the moment this opens; its button only shows what was won.
class SongRaceResultPopup : public SVView {
public:
    Ref<Clip> _winSound, _loseSound, _chessAppearSound;
    Ref<Entity> _bgObject;  // behind what was won
    std::vector<Ref<Entity>> _visibleObjectsOnWin, _visibleObjectsOnLoss;
    std::vector<Ref<Entity>> _caseObjects;  // from rank 1
    Ref<Button> _claimButton;
    Ref<Label> _buttonText;
    float _autoClaimDelay = 4;  // seconds

    void OnSet(const Any& data) override {
        race_ = data.Or(SongRacePopupData());
        isClaimTriggered_ = false;
        _claimButton->Owner().SetActive(false);
        for (const auto& object : _caseObjects) object->SetActive(false);
        if (!race_.SongRaceManager) return;
        race_.SongRaceManager->RewardForCurrentRank();
        // A rank below 1 means that the caller gave none; it is then worked out from the stars,
        // before ShowSide asks HasWon.
        if (race_.PlayerRank < 1)
            race_.PlayerRank = race_.SongRaceManager->GetPlayerRank(race_.SongRaceManager->GetAccumulatedStars());
        ShowSide();
        race_.SignalBus->Fire(SongRaceRefreshSongListEvent{});
        SongRaceAnalytics(race_.SongRaceManager).LogRaceFinish(*race_.SongRaceService, race_.PlayerRank);
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        Play(HasWon() ? _winSound : _loseSound);
        Start(ShowCase());
        Start(PlayShowClaimBtnAnim());
        Singleton::AddressablesLoader().LoadAsset<Template>("GlobalItemRewardPopup");  // soon wanted
        // There is nothing to claim after a loss, so no timer closes that side.
        if (HasWon()) Start(AutoClaim());
    }
    void OnKeyBack() override {
        // The button appears after half a second; until then the back key does nothing.
        if (_claimButton->Owner().Active()) OnClaimButtonClicked();
    }
    DESCRIBED(SongRaceResultPopup, _winSound, _loseSound, _chessAppearSound, _bgObject, _visibleObjectsOnWin,
              _visibleObjectsOnLoss, _caseObjects, _claimButton, _buttonText, _autoClaimDelay)

private:
    void OnCreated() override {
        SVView::OnCreated();
        _claimButton->clicked += {this, &SongRaceResultPopup::OnClaimButtonClicked};
    }
    static void Play(const Ref<Clip>& sound) {
        if (sound) AudioEffectManager::Instance().PlaySound(sound);
    }
    // The lower bound matters: a rank that is still 0 must not count as won.
    bool HasWon() const { return race_.PlayerRank >= 1 && race_.PlayerRank <= SongRaceUtil::kLastWinner; }
    void ShowSide() {
        for (const auto& object : _visibleObjectsOnWin) object->SetActive(HasWon());
        for (const auto& object : _visibleObjectsOnLoss) object->SetActive(!HasWon());
        _buttonText->text = LocalizationData::Get(HasWon() ? "race.claim" : "race.close");
    }

    Routine ShowCase() {
        co_await Seconds(1);
        // Rank 1 is index 0. A rank of 0 would give -1, which becomes a huge number without a
        // sign, so the one comparison below covers both ends. A rank past the last case shows
        // none, but the sound plays all the same.
        const auto own = static_cast<std::size_t>(race_.PlayerRank - 1);
        if (own < _caseObjects.size()) _caseObjects[own]->SetActive(true);
        Play(_chessAppearSound);
    }
    Routine PlayShowClaimBtnAnim() {
        co_await Seconds(0.5);
        Entity& button = _claimButton->Owner();
        button.SetActive(true);
        ScaleTo(button, 1, 0.5).From(Vec3(0)).SetEase(Ease::OutBack);
    }
    Routine AutoClaim() {
        co_await Seconds(_autoClaimDelay);
        OnClaimButtonClicked();
    }

    void OnClaimButtonClicked() {
        // exchange gives back the old value, so a tap shortly before the timer runs out leaves the
        // timer nothing to do.
        if (std::exchange(isClaimTriggered_, true)) return;
        if (HasWon()) OpenRewardPopup();
        OnClose();
    }
    void OpenRewardPopup() const {
        const std::vector<GlobalItemRewardPopupData> items = SetupRewards();
        if (items.empty()) return;
        // The background is announced first, so that it is known when the items arrive.
        if (_bgObject) race_.SignalBus->Fire(GlobalItemRewardCustomBg{_bgObject});
        race_.SignalBus->Fire(GlobalItemRewardShowManyItemSignal{items, false});  // before whatever waits
    }
    // Lists songs, coins, avatars and revive time in this order. The first three are read from
    // TheSongRace(), the revive minutes from the reward config for the player's stars; an amount
    // of zero gets no entry.
    std::vector<GlobalItemRewardPopupData> SetupRewards() const {
        using Item = GlobalItemRewardPopupData;
        std::vector<Item> items;
        for (const auto& song : TheSongRace().RewardedSongList) items.push_back(Item::OfSong(song->id));
        if (const int coins = TheSongRace().RewardedCoins; coins > 0) {
            items.push_back({Item::Kind::SimpleItem, LocalizationData::Get("item.Coin"), "",
                             ItemManager::GetItemIcon("Coin"), coins});
        }
        for (const std::string& avatar : TheSongRace().RewardedAvatarList) {
            // The loader holds its own copy of the id, as it may be called after this loop is
            // over.
            const RewardIconLoader face = [avatar] { return AddressableAssetsDatabase::GetAvatar(avatar); };
            items.push_back({Item::Kind::SimpleItem, LocalizationData::Get("race.avatar"), "", face, 1});
        }
        const ISongRaceManager& race = *race_.SongRaceManager;
        const int minutes = race.GetRewardConfigByStar(race.GetAccumulatedStars()).ReviveReward;
        if (minutes >= 1) {
            items.push_back({Item::Kind::SimpleItem, LocalizationData::Get("race.free_revive"),
                             LocalizationData::Fill("race.free_revive_for", {{"{0}", minutes}}), &LoadReviveIcon,
                             LocalizationData::Fill("amount.minutes", {{"{0}", minutes}})});
        }
        return items;
    }
    static Task<Ref<Sprite>> LoadReviveIcon() {
        return Singleton::AddressablesLoader().LoadAsset<Sprite>("SongRace/Revive");
    }

    SongRacePopupData race_;
    // Shared by the tap, the back key and the timer; OnSet clears it, so each new set of data can
    // be claimed once.
    bool isClaimTriggered_ = false;
};

}  // namespace game
