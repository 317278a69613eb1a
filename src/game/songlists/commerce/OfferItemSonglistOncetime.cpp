#include "game/songlists/commerce/OfferItemSonglistOncetime.h"

#include "engine/base/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void OfferItemSonglistOncetime::OnEnabled() {
    OfferItemSonglist::OnEnabled();
    const GameConfigModel& constants = ConfigManager::Instance().GameConfigs();
    txtDiamond->text = Format(LocalizationData::Get("889"), constants.videoAdsRewardRubyLimitTime);
    messages_.Add(MessageBusType::VideoAdsRewarded, {this, &OfferItemSonglistOncetime::OnRewarded});
}

void OfferItemSonglistOncetime::OnRewarded(const Message& message) {
    if (message.data.Or(TypeReward::Ruby) != TypeReward::RubyOnceTime) return;
    LogV2::Log("Finish Total Limit ruby can claim");
    fadeCanvas->interactable = fadeCanvas->blocksTouches = false;
    FadeTo(*fadeCanvas, 0, 1).OnComplete([] { MessageBus::Announce({MessageBusType::OnRefreshSonglist, {}}); });
}

}  // namespace game
