#include "game/safemode/selector/SafeModeGameSelector.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/AspectFitter.h"
#include "engine/ui/widgets/Button.h"
#include "game/app/MainGame.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/widgets/Toast.h"

namespace game::safemode {

void SafeModeGameSelector::Setup() {
    SafeModeGlobalService::Forget();
    SetupBackground();
    SetupSafemodeGameCard();
    PlayerDataService::Instance().SetTutorialDone(true);  // Noctavia's card leads home, not into the first lesson
}

void SafeModeGameSelector::SetupBackground() {
    const engine::Ref<engine::Sprite> picture = Singleton::GameInfo().SplashBackgroundSprite();
    _backgroundImage->sprite = picture;
    auto* fitter = _backgroundImage->Owner().Get<engine::AspectFitter>();
    if (fitter && picture) fitter->ratio = picture->Size().x / picture->Size().y;
}

void SafeModeGameSelector::SetupSafemodeGameCard() {
    const auto& games = Singleton::FeatureConfig().SafeModeConfig.Config().SpamBypassType;
    if (games.empty()) return OpenHome();
    for (const SafeModeSpamBypassType type : games) {
        const auto original = _gameSelectItems.find(type);
        if (original == _gameSelectItems.end() || !original->second || !original->second->CanOpen()) continue;
        auto& card = *engine::Copy(original->second->Owner(), _gameCardContainer.Get()).Get<SafeModeGameSelectItem>();
        card.OnSafeModeGameCardClick += {*this, [this, &card] { Light(&card); }};
        card.OnSafeModeGameCardClick += {this, &SafeModeGameSelector::OnSafeModeGameCardClick};
        card.failed += {this, &SafeModeGameSelector::OnFailed};
        cards_.emplace_back(card);
    }
}

// The chosen card keeps its light until its game stands; the others dim, and none can be tapped.
void SafeModeGameSelector::Light(const SafeModeGameSelectItem* chosen) {
    constexpr float kDimmed = 0.35f;
    for (const engine::Ref<SafeModeGameSelectItem>& card : cards_) {
        auto& group = card->Owner().GetOrAdd<engine::CanvasGroup>();
        group.alpha = !chosen || card.Get() == chosen ? 1 : kDimmed;
        group.blocksTouches = !chosen;
    }
}

void SafeModeGameSelector::OnSafeModeGameCardClick() { isLeaving_ = true; }

void SafeModeGameSelector::OnFailed() {
    isLeaving_ = false;
    Light(nullptr);
    ShowToast(LocalizationData::Get("arcade.failed"));
}

void SafeModeGameSelector::OnFrame() {
    if (engine::TheInput().Down(engine::kBackKey)) GoHome();
}

void SafeModeGameSelector::GoHome() {
    if (std::ranges::any_of(cards_, [](const auto& card) { return card->GiveUp(); })) {
        isLeaving_ = false;
        return Light(nullptr);
    }
    if (isLeaving_) return;
    for (const engine::Ref<SafeModeGameSelectItem>& card : cards_) {
        if (card->BypassType() == SafeModeSpamBypassType::Lanes) return card->Button->Click();
    }
    OpenHome();
}

void SafeModeGameSelector::OpenHome() {
    isLeaving_ = true;
    _gameCardContainer->GetOrAdd<engine::CanvasGroup>().blocksTouches = false;
    MainGame::ReturnHome(Owner().Root());
}

}  // namespace game::safemode
