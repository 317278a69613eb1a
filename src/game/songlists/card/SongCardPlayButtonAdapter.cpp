#include "game/songlists/card/SongCardPlayButtonAdapter.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/player/GlobalService.h"
#include "game/player/currency/CurrencyServiceAssetConfig.h"
#include "game/player/currency/SongCardCoinButton.h"
#include "game/player/currency/SongPurchase.h"
#include "game/songlists/card/ButtonPlaySongCard.h"
#include "game/songlists/card/ButtonPlayType.h"
#include "game/songlists/card/DefaultButtonPlaySongCard.h"
#include "game/songlists/card/SongCardButtonGroupAnimation.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/play/PlayRoad.h"

namespace game {

using namespace engine;

void SongCardPlayButtonAdapter::UpdatePlayButton(SongCardUGUI& songCard) {
    const ConfigSongDataItem& song = *songCard.ConfigSongModel();
    const bool inTutorial = !GlobalService::Instance().cacheIsTutorialDone;
    const bool hasCoins = Singleton::FeatureConfig().CurrencyConfig.IsEnabled();
    const bool forSale = inTutorial ? SongPurchase::IsFirstDue(song) : hasCoins && SongCardCoinButton::CanBuy(song);
    const bool showsCoins = forSale && GetCoinPlayButton(songCard);
    if (coinButton_) {
        coinButton_->Owner().SetActive(false);  // the button looks at its song again when it is enabled
        coinButton_->Owner().SetActive(showsCoins);
    }

    if (PlayRoad::WaitsForPack(song)) _defaultPlayButton->SetupButtonPlay({}, ButtonPlayType::Lock);
    else if (PlayRoad::NeedsVideo(song))
        _defaultPlayButton->SetupButtonPlay({&songCard, &SongCardUGUI::OnBtnLockAds}, ButtonPlayType::Ads);
    else _defaultPlayButton->SetupButtonPlay({&songCard, &SongCardUGUI::OnBtnUnlockLevel}, ButtonPlayType::Unlock);
    _defaultPlayButton->SetUp(songCard);
    _defaultPlayButton->Owner().SetActive(!(showsCoins && inTutorial));
    if (_buttonGroupAnimation) _buttonGroupAnimation->SetupGroupButton();
}

ButtonPlaySongCard* SongCardPlayButtonAdapter::GetCoinPlayButton(SongCardUGUI& songCard) {
    if (coinButton_ || !resolver_) return coinButton_.Get();
    const auto* assets = resolver_->TryResolve<CurrencyServiceAssetConfig>();
    const Entity* original = assets ? assets->BuyWithCoinsButtonPrefab.Get() : nullptr;
    if (!original) return nullptr;
    coinButton_ = resolver_->Instantiate(*original, _buttonContainer.Get()).Get<ButtonPlaySongCard>();
    coinButton_->SetUp(songCard);
    coinButton_->Owner().SetSiblingIndex(0);
    return coinButton_.Get();
}

void SongCardPlayButtonAdapter::SetShouldAnimate(bool on) {
    if (coinButton_) coinButton_->SetShouldAnimate(on);
    _defaultPlayButton->SetShouldAnimate(on);
}

}  // namespace game
