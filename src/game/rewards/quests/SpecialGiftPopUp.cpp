/*
 * Shows the configured number of diamonds and, on a tap, closes itself and starts a rewarded video
 * of the type SpecialGiftRuby. The diamonds are not added here.
 */
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/popups/Dialog.h"

namespace game {

// Offers diamonds for a video, once a day at most.
class SpecialGiftPopUp : public Dialog {
public:
    engine::Ref<engine::Label> diamondText;

    void OnSet(const engine::Any&) override {
        ShowAmount(*diamondText, ConfigManager::Instance().GameConfigsFrb().videoAdsSpecialGiftRuby);
    }
    void GetitTap() {
        // Ignores further taps while the popup closes, so they neither log nor start another
        // video.
        if (isClosing) return;
        OnClose();
        ResultSceneController::CheckAndSentEvent("special_gift");
        AdHelper::ShowRewardedVideoAds(TypeReward::SpecialGiftRuby, "Popup gift", "diamond_giftpopup");
    }
    DESCRIBED(SpecialGiftPopUp, diamondText, GetitTap)
};

}  // namespace game
