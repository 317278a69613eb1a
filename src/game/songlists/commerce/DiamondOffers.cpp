/*
 * Runs the song list's cells that offer diamonds, and a caption that counts the videos left. The
 * base cell starts a rewarded video with the kind of reward that Reward names. The one-time cell
 * overrides that kind, waits for the message that it was paid, fades out and then asks the list to
 * refresh. Subscriptions are added in OnEnabled and cleared in OnDisabled, so they do not pile up
 * when a cell is shown again.
 */
#include "game/songlists/commerce/DiamondOffers.h"

#include "engine/base/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "game/ads/AdHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/older/RowParts.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

void OfferItemSonglist::OnEnabled() {
    ShowTouchZone(touchZoneVS.Get());
    if (collectVS) collectVS->SetState(0);
}

void OfferItemSonglist::ShowOfferwallButtonClicked() {
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    if (lblOfferWall) lblOfferWall->SetActive(remote.useOfferWall);
    lblVideoRw->SetActive(!remote.useOfferWall);
}

void OfferItemSonglist::OnWatchClicked() const {
    AdHelper::ShowRewardedVideoAds(Reward(), "SongList", "songlist_offer");
}

void OfferItemSonglistOncetime::OnEnabled() {
    OfferItemSonglist::OnEnabled();
    const GameConfigModel& constants = ConfigManager::Instance().GameConfigs();
    txtDiamond->text = Format(LocalizationData::Get("889"), constants.videoAdsRewardRubyLimitTime);
    messages_.Add(MessageBusType::VideoAdsRewarded, {this, &OfferItemSonglistOncetime::OnRewarded});
}

void OfferItemSonglistOncetime::OnRewarded(const Message& message) {
    // A message without a reward counts as Ruby, so it is ignored here just like other kinds of
    // video.
    if (message.data.Or(TypeReward::Ruby) != TypeReward::RubyOnceTime) return;
    LogV2::Log("Finish Total Limit ruby can claim");
    // Input is cut before the fade starts; otherwise a tap on the fading cell could still ask for
    // another video.
    fadeCanvas->interactable = fadeCanvas->blocksTouches = false;
    FadeTo(*fadeCanvas, 0, 1).OnComplete([] { MessageBus::Announce({MessageBusType::OnRefreshSonglist, {}}); });
}

void LableLimitVideo::OnEnabled() {
    messages_.Add(MessageBusType::RewardRubyCount, {this, &LableLimitVideo::Refresh});
    messages_.Add(MessageBusType::LanguageChanged, {this, &LableLimitVideo::Refresh});
    Refresh();
}

void LableLimitVideo::Refresh(const Message&) {
    if (!lblLimitVideo) return;
    lblLimitVideo->text = LocalizationData::Get(localizeID);
    const int limit = ConfigManager::Instance().GameConfigsFrb().limitWatchVideoReward;
    // A limit below 1 leaves the caption without a count. With a limit of 5 and 3 videos left, "
    // (3/5)" is added.
    if (limit < 1) return;
    lblLimitVideo->text += Format(" ({0}/{1})", AdHelper::DiamondVideosLeft(), limit);
}

}  // namespace game
