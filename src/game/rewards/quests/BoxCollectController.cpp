#include "game/rewards/quests/BoxCollectController.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/views/SVView.h"

namespace game {

// What a gift box holds; as the option data of its A/B test, what it always holds.
struct BoxReward {
    int lifeReward = 0, diamondReward = 0, idSongReward = 0;
    DESCRIBED(BoxReward, lifeReward, diamondReward, idSongReward)
};

// Opens the gift boxes that were collected in the last song.
class BoxCollectController : public SVView {
public:
    static constexpr const char* kDoublingTest = "AB_WATCH_RW_TO_X2_GIFT";

    engine::Ref<engine::Animator> anim;  // states Drop, Wait, Open
    engine::Ref<engine::Label> lbBoxCount, lbDiamond;
    engine::Ref<GlobalItemRewardSongItem> songObj;
    engine::Ref<engine::Entity> diamondObj, rewardtf, notifiObj, btnOk;
    engine::Ref<engine::Entity> videoOffer;  // the buttons to double it, and to decline

    void OnSet(const engine::Any& given) override {
        popupData_ = given.Or(BoxCollectData());
        giftBonusTimes_ = 1;
        phase_ = Phase::Dropping;
        for (const auto& part : {btnOk, notifiObj, rewardtf, videoOffer}) part->SetActive(false);
        lbBoxCount->SetText(fmt::format("×{}", TheCounter().bonusTileHit));
        messages_.Clear();
        messages_.Add(MessageBusType::X2GiftBox, {this, &BoxCollectController::X2GiftBox});
        for (const auto type :
             {MessageBusType::ShowRewardTimeOut, MessageBusType::ShowRewardFail, MessageBusType::RewardClose}) {
            messages_.Add(type, {*this, [this](const Message&) { OfferVideo(); }});
        }
        StartStep(IEShowBox());
    }
    void OnKeyBack() override { phase_ == Phase::Closed ? OnBoxTap() : OnClaimBoxTap(); }
    void OnBoxTap() {
        if (phase_ == Phase::Closed) StartStep(IERandomBoxReward());
    }
    void BtnWatchVideoToX2() {
        videoOffer->SetActive(false);
        AdHelper::WatchRWToX2GiftBox("BoxCollect", "giftbox");
    }
    void OnClaimBoxTap() {
        if (phase_ != Phase::Open) return;
        phase_ = Phase::Collected;
        OnClose();
        if (popupData_.OnClose) popupData_.OnClose();
    }
    void OnPlaySongEventTap() {
        if (phase_ != Phase::Open || !song_) return;
        OnClaimBoxTap();
        RewardSongs::Play(song_, "");
    }
    DESCRIBED(BoxCollectController, anim, lbBoxCount, lbDiamond, songObj, diamondObj, rewardtf, notifiObj, btnOk,
              videoOffer, OnBoxTap, BtnWatchVideoToX2, OnClaimBoxTap, OnPlaySongEventTap)

private:
    enum class Phase { Dropping, Closed, Opening, Open, Collected };
    static bool watchRWToX2Gift() { return AbtestController::Instance().GetOptionAb(kDoublingTest) != -1; }

    void OfferVideo() const { videoOffer->SetActive(phase_ == Phase::Closed && watchRWToX2Gift()); }
    void X2GiftBox(const Message&) {
        giftBonusTimes_ = 2;
        OnBoxTap();
    }

    engine::Routine IEShowBox() {
        co_await engine::Seconds(0.1);
        anim->PlayFrom("Drop", 0);
        co_await engine::Seconds(0.7);
        notifiObj->SetActive(true);
        co_await engine::Seconds(0.4);
        phase_ = Phase::Closed;
        OfferVideo();
    }

    void TakeFixedContent() {
        engine::ReadJson(box_, AbtestController::Instance().GetDataOptionAb(kDoublingTest));
        box_.lifeReward *= giftBonusTimes_;
        box_.diamondReward *= giftBonusTimes_;
        if (box_.idSongReward > 0) song_ = RewardSongs::Find(box_.idSongReward);
        if (song_ && SongUtilities::IsOwnedByPlayer(*song_)) song_ = nullptr;
    }

    // Each box holds a life, a diamond or both, in 30 of 90 cases each. Every song that can be won adds one more case:
    // both, and a song.
    void DrawContent() {
        SongList songs = ConfigManager::Instance().configSongData()->GetSongEventOpenFromBox();
        std::erase_if(songs,
                      [](const SongPtr& song) { return PlayerDataService::Instance().IsSongPurchased(song.get()); });
        for (int i = 0; i < TheCounter().bonusTileHit; ++i) {
            const int drawn = engine::TheRandom().Int(0, static_cast<int>(songs.size()) + 90);
            box_.lifeReward += drawn < 30 || drawn >= 60;
            box_.diamondReward += drawn >= 30;
            if (drawn >= 90 && !song_) song_ = engine::TheRandom().Pick(songs);
        }
        AnalyticsHelper::LogNormalAnalytic("EventBox_Claim", "param", song_ ? "withsong" : "nosong");
    }

    engine::Routine IERandomBoxReward() {
        phase_ = Phase::Opening;
        OfferVideo();
        notifiObj->SetActive(false);
        box_ = {};
        song_ = nullptr;
        watchRWToX2Gift() ? TakeFixedContent() : DrawContent();
        // The game has no lives any more: who drew nothing else gets a diamond.
        if (!song_ && TheCounter().bonusTileHit > 0) box_.diamondReward = std::max(box_.diamondReward, 1);
        AddRewardForUser();
        diamondObj->SetActive(box_.diamondReward > 0);
        lbDiamond->SetText(fmt::format("+{}", box_.diamondReward));
        songObj->Owner().SetActive(song_ != nullptr);
        songObj->Show(song_);
        anim->PlayFrom("Open", 0);
        co_await engine::Seconds(0.8);
        rewardtf->SetActive(true);
        engine::ScaleTo(*rewardtf, 1, 0.5).From(engine::Vec3(0)).SetEase(engine::Ease::OutBack);
        co_await engine::Seconds(0.3);
        btnOk->SetActive(true);
        AudioEffectManager::Instance().PlayOpenBoxEffect();
        phase_ = Phase::Open;
    }

    // With the tap that opens them: what the player is shown from here on is kept whatever happens.
    void AddRewardForUser() {
        messages_.Clear();
        PlayerDataService& player = PlayerDataService::Instance();
        player.AddRuby(box_.diamondReward, false);
        if (song_) player.BuySong(song_->IdToString());
        player.ForceSave(true);
        TheCounter().bonusTileHit = GlobalService::Instance().boxEventInGame = 0;
        engine::ThePreferences().Delete(kUnopenedBoxes);
        engine::ThePreferences().Save();
    }

    BoxCollectData popupData_;
    BoxReward box_;
    SongPtr song_;
    Phase phase_ = Phase::Collected;
    int giftBonusTimes_ = 1;
    MessageSubscriptions messages_;
};

}  // namespace game
