#include "game/themes/shop/ThemeUnlockService.h"

#include "engine/base/math/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/list/VirtualList.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/config/features/ThemeId.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/content/ThemeItemHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/themes/loading/ThemeCatalogue.h"
#include "game/themes/shop/NewThemeUnlockPopup.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/themes/shop/ThemeShopItem.h"
#include "game/ui/views/SV_Root.h"
#include "platform/addressables/Addressables.h"

namespace game {
namespace {

constexpr float PrePopupDelay = 0.1f;
constexpr double kCoverPatience = 5;              // seconds; then the popup comes without a picture
constexpr float UnlockCenterScrollOffsetX = -50;  // pixels from the middle of the strip

void MarkPopupShown() {
    engine::ThePreferences().SetInt(ThemeUnlockService::PopupShownKey, 1);
    engine::ThePreferences().Save();
}

engine::Vec2 ScreenPointOf(const engine::Entity& card) {
    return engine::Canvas::Of(card)->ToScreen(engine::RectBox::Need(card).WorldCenter());
}

bool IsWhollySeen(const ThemeShopItem* card, const engine::VirtualList& list) {
    if (!card) return false;
    const engine::Rect area = engine::RectBox::Need(card->Owner()).WorldArea();
    const engine::Rect strip = engine::RectBox::Need(list.Owner()).WorldArea();
    return area.x >= strip.x && area.Right() <= strip.Right();
}

bool IsReady(const engine::Task<ThemeItemHelper::Icon>& cover) {
    if (!cover.Done()) return false;
    const ThemeItemHelper::Icon icon = cover.Result();
    return !icon || !icon->GetTexture() || icon->GetTexture()->IsDecoded();
}

bool HasSongBegun() {
    const auto* play = GamePlayCore::GetInstance(false);
    return play && play->isPlaying;
}

}  // namespace

void ThemeUnlockService::Construct(ThemeShop* themeShop, SignalBus* signalBus) {
    _themeShop = themeShop;
    _signalBus = signalBus;
}

void ThemeUnlockService::OnCreated() {
    if (_signalBus)
        _signalBus->Subscribe<ThemeUnlockRequestSignal>({this, &ThemeUnlockService::OnThemeUnlockRequested});
}

ThemeUnlockService::ResolveResult ThemeUnlockService::ResolveGiftTheme(const std::string& configured) {
    const auto& forcing = Singleton::FeatureConfig().ForcedTheme;
    if (const SongPtr song = GlobalService::Instance().CurrentSongPlay(); song && forcing.IsEnabled()) {
        const std::string forced = forcing.Config().TryGetForcedTheme(song->IdToString(), configured);
        if (NormalThemeId(forced) != NormalThemeId(configured) && ThemeShop::HasCard(forced))
            return {forced, ResolveReason::ForcedSpecial};
    }
    const std::vector<std::string> locked = ThemeShop::ThemesToWin();
    if (ContainsTheme(locked, configured)) return {NormalThemeId(configured), ResolveReason::RemoteDefault};
    if (locked.empty()) return {"", ResolveReason::NoLockedTheme};
    return {engine::TheRandom().Pick(locked), ResolveReason::RandomLockedFallback};
}

std::optional<std::string> ThemeUnlockService::DueGift() {
    const auto& feature = Singleton::FeatureConfig().NewThemeUnlock;
    if (!feature.IsEnabled() || GlobalService::CountSongStart() < feature.Config().SongStartThreshold ||
        engine::ThePreferences().Int(PopupShownKey) == 1 || !PlayerDataService::Instance().IsTutorialDone()) {
        return {};
    }
    const ResolveResult gift = ResolveGiftTheme(feature.Config().UnlockThemeId);
    if (gift.Reason != ResolveReason::NoLockedTheme) return gift.ThemeId;
    // While remote configuration only hides the locked ones, the gift waits for them.
    if (std::ranges::all_of(TheThemeCatalogue().shop, &ThemeShop::IsThemeUnlocked)) MarkPopupShown();
    return {};
}

void ThemeUnlockService::OnThemeUnlockRequested(const ThemeUnlockRequestSignal&) {
    if (showing_ && !showing_.Done()) return;
    if (const auto gift = DueGift()) showing_ = ShowPopupAsync(*gift);
}

engine::Task<> ThemeUnlockService::ShowPopupAsync(std::string themeId) {
    if (platform::TheAddressables().Locate("NewThemeUnlockPopup").empty()) {
        co_return LogV2::LogWarning("[ThemeUnlock] Popup asset not available, skipping.");
    }
    // The player may begin the song meanwhile, or open the theme with a video. Then the gift comes another time.
    const bool wasUnlocked = ThemeShop::IsThemeUnlocked(themeId);
    const engine::Task<ThemeItemHelper::Icon> cover = ThemeItemHelper::FindThemeIconAsync(themeId);
    const double latest = engine::TheClock().Real() + kCoverPatience;
    while (!HasSongBegun() && !IsReady(cover) && engine::TheClock().Real() < latest) co_await engine::NextFrame();
    if (HasSongBegun() || wasUnlocked != ThemeShop::IsThemeUnlocked(themeId)) co_return;

    EventSystemController::Instance().AddEventSystemLocker(*this);
    co_await ScrollThemeToCenterAsync(themeId);
    co_await engine::Seconds(PrePopupDelay);
    // Keys begin a song even while touches are locked.
    if (HasSongBegun()) co_return EventSystemController::Instance().RemoveEventSystemLocker(*this);

    NewThemePopupData popup{
        .ThemeId = themeId,
        .TargetScreenPoint = {},
        .HoldDuration = Singleton::FeatureConfig().NewThemeUnlock.Config().HoldDuration,
        .OnAnimationComplete = {*this, [this, themeId] { OnPopupAnimationComplete(themeId); }},
    };
    if (ThemeShopItem* card = _themeShop ? _themeShop->ShownCard(themeId) : nullptr) {
        card->SetForceShowLock(true);  // until the popup lands on it
        popup.TargetScreenPoint = ScreenPointOf(card->Owner());
    }
    // Recorded together with the mark, so that leaving while the popup shows loses nothing.
    ThemeShop::SaveThemeLocally(themeId);
    MarkPopupShown();
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    const PopupAnswer answer = co_await SV_Root::Instance().LoadPopup(PopupID::NewThemeUnlockPopup, popup);
    if (answer == PopupAnswer::Refused) OnPopupAnimationComplete(themeId);
}

engine::Task<> ThemeUnlockService::ScrollThemeToCenterAsync(std::string themeId) {
    constexpr double kSeconds = 0.25;
    for (int frame = 0; frame < 2; ++frame) co_await engine::NextFrame();  // the shop makes its cards with its first
    if (!_themeShop || !_themeShop->Active() || _themeShop->IndexOf(themeId) < 0) co_return;
    _themeShop->GetThemeShopItemsAll()[static_cast<std::size_t>(_themeShop->IndexOf(themeId))]->state =
        ThemeShopItemState::UNLOCKED;
    _themeShop->ResortAndRefreshShopUI(themeId);
    engine::VirtualList& list = *_themeShop->GetLoopListView();
    if (IsWhollySeen(_themeShop->ShownCard(themeId), list)) co_return;  // else the strip would begin with half a card
    const float place = 0.5f + UnlockCenterScrollOffsetX / engine::RectBox::Need(list.Owner()).Width();
    list.JumpTo(_themeShop->IndexOf(themeId),
                {.inView = place, .inCell = 0.5f, .seconds = kSeconds, .ease = engine::Ease::OutCubic});
    co_await engine::Seconds(kSeconds);
}

void ThemeUnlockService::OnPopupAnimationComplete(const std::string& themeId) const {
    if (_themeShop) _themeShop->Refresh();
    _signalBus->Fire(ThemeUnlockCompletedSignal{themeId});
}

}  // namespace game
