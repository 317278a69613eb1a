#include "game/themes/shop/ThemeShop.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/list/VirtualList.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/effects/moods/DynamicBackgroundGroup.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/Contains.h"
#include "game/player/GlobalService.h"
#include "game/player/records/AccountSaves.h"
#include "game/session/GamePlaySceneController.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/loading/TemplateThemes.h"
#include "game/themes/loading/ThemeCatalogue.h"
#include "game/themes/shop/ThemeShopItem.h"
#include "game/tiles/start/TileStart.h"

namespace game {
namespace {

constexpr int kUnlockLane = 2;
constexpr const char* kLocation = "action_phase";

std::string DefaultTheme() {
    const std::string id = Singleton::GameInfo().DefaultTheme();
    return id.empty() ? "DEFAULT" : id;
}

struct Register {
    std::vector<std::string> toUnlock = TheThemeCatalogue().shop;
    std::vector<std::string> free{DefaultTheme(), "NEW_DEFAULT_NO_BG"};
    std::vector<std::string> builtIn{ThemeAddressOf(DefaultTheme()), "themes/default", "moodchanges/default",
                                     "themes/mooddefault", "themes/new_gameplay_element"};
};
engine::PerRun<Register> themes;
engine::PerRun<std::string> selected;

std::string UnlockKey(const std::string& themeId) { return themeId + "_Unlocked"; }
// Those of the web are known by this list before their catalogue is there.
constexpr const char* kWonThemes = "won_themes";
std::vector<std::string> KnownWonThemes() {
    return engine::Split(engine::ThePreferences().Text(kWonThemes), ",", engine::EmptyParts::Drop);
}
bool IsRecorded(const std::string& themeId) { return engine::ThePreferences().Int(UnlockKey(themeId)) == 1; }
const char* UnlockType(const ThemeShopItemData& card) {
    return card.state == ThemeShopItemState::LOCKED ? "ad_rw" : "free";
}
bool UsesOwnTile() { return ConfigManager::Instance().GameConfigsFrb().themeShopConfig.useTapToStartTile; }

}  // namespace

// --- who owns what

std::vector<std::string>& ThemeShop::themesToUnlock() { return themes->toUnlock; }
bool ThemeShop::HasCard(const std::string& themeId) {
    const auto& excluded = Singleton::FeatureConfig().ExcludedThemes;
    return ContainsTheme(themesToUnlock(), themeId) &&
           !(excluded.IsEnabled() && excluded.Config().IsThemeExcluded(themeId));
}
std::vector<std::string> ThemeShop::ThemesToWin() {
    std::vector<std::string> ids = themesToUnlock();
    std::erase_if(ids, [](const std::string& id) { return !HasCard(id) || IsThemeUnlocked(id); });
    return ids;
}
const std::vector<std::string>& ThemeShop::themesForFree() { return themes->free; }
const std::vector<std::string>& ThemeShop::defaultThemes() { return themes->builtIn; }
std::string& ThemeShop::themeSelected() { return *selected; }

bool ThemeShop::IsThemeUnlocked(const std::string& themeId) {
    if (std::ranges::count(themesForFree(), themeId) && !IsRecorded(themeId)) SaveThemeLocally(themeId);
    return IsRecorded(themeId) || themeId == GlobalService::Instance().actionPhaseThemes;
}

void ThemeShop::SaveThemeLocally(const std::string& themeId) {
    std::vector<std::string> won = WonThemes();
    if (!Contains(won, themeId) && !Contains(themesForFree(), themeId)) won.push_back(themeId);
    engine::ThePreferences().SetText(kWonThemes, engine::Join(won, ","));
    engine::ThePreferences().SetInt(UnlockKey(themeId), 1);
    engine::ThePreferences().Save();
    AccountSaves::OnChanged();
}

void ThemeShop::UnlockAllThemesLocally() {
    for (const std::string& id : themesToUnlock()) engine::ThePreferences().SetInt(UnlockKey(id), 1);
    engine::ThePreferences().Save();
}

std::vector<std::string> ThemeShop::WonThemes() {
    std::vector<std::string> ids = KnownWonThemes();
    for (const std::string& id : themesToUnlock()) {
        if (!Contains(ids, id) && !Contains(themesForFree(), id) && IsRecorded(id)) ids.push_back(id);
    }
    return ids;
}

void ThemeShop::ReplaceWonThemes(const std::vector<std::string>& themeIds) {
    engine::Preferences& preferences = engine::ThePreferences();
    for (const std::string& id : WonThemes()) preferences.Delete(UnlockKey(id));
    for (const std::string& id : themeIds) preferences.SetInt(UnlockKey(id), 1);
    preferences.SetText(kWonThemes, engine::Join(themeIds, ","));
    preferences.Save();
}

ThemeShopItemState ThemeShop::GetStateThemeItem(const std::string& themeId) {
    return IsThemeUnlocked(themeId) ? ThemeShopItemState::UNLOCKED : ThemeShopItemState::LOCKED;
}

// --- what the play asks

engine::Entity* ThemeShop::GetThemeMoodObject() {
    if (!moodDefault_)
        moodDefault_ = engine::TheAssets().Keep(engine::NameOf<engine::Template>(), "themes/moodDefault");
    if (!moodDefault_) throw std::runtime_error("Default mood object not found in Resources/themes/moodDefault");
    const ThemeController* theme = _CosmeticController->CurrentTheme();
    if (theme && theme->CustomMoodObjectPrefab()) return theme->CustomMoodObjectPrefab();
    return &static_cast<engine::Template&>(*moodDefault_).Root();
}

bool ThemeShop::IsDarkTheme(std::string_view themeId) const {
    if (NormalThemeId(themeId).empty()) return false;
    const auto& more = Singleton::FeatureConfig().DarkTheme;
    return ContainsTheme(TheThemeCatalogue().dark, themeId) ||
           (more.IsEnabled() && ContainsTheme(more.Config().Themes, themeId));
}

bool ThemeShop::IsDynamicBackgroundTheme() const {
    const ThemeController* worn = _CosmeticController ? _CosmeticController->GetCurTheme() : nullptr;
    return worn && worn->Owner().GetBelow<DynamicBackgroundGroup>(engine::Inactive::Include);
}

// --- life

void ThemeShop::OnEnabled() {
    if (startTile) startTile->Owner().SetActive(false);
    Listen(AdHelper::eventHook(), {this, &ThemeShop::HandleAdEvent});
    Listen(MessageBusType::UnlockTheme, {this, &ThemeShop::ShowVideoRewardSuccess});
    Listen(MessageBusType::ShowRewardFail, {this, &ThemeShop::OnVideoOver});
    Listen(MessageBusType::ShowRewardTimeOut, {this, &ThemeShop::OnVideoOver});
}

void ThemeShop::OnFirstFrame() {
    for (const std::string& id : GetDisplayableThemes()) {
        themeShopItemsAll.push_back(std::make_shared<ThemeShopItemData>(ThemeShopItemData{
            .themeId = id,
            .state = GetStateThemeItem(id),
            .OnClick = {this, &ThemeShop::ThemeShopItemData_OnClick},
            .coverUrl = _templateThemeManager ? _templateThemeManager->GetTemplateThemeCoverUrl(id) : "",
        }));
    }
    SortCards();
    mLoopListView->Show(static_cast<int>(themeShopItemsAll.size()), {this, &ThemeShop::OnGetItemByIndex});
}

void ThemeShop::Hide() const { Owner().SetActive(false); }

// --- cards

std::vector<std::string> ThemeShop::GetDisplayableThemes() const {
    std::erase_if(themesToUnlock(), [this](const std::string& id) { return !_CosmeticController->IsThemeValid(id); });
    const auto& excluded = Singleton::FeatureConfig().ExcludedThemes;
    if (!excluded.IsEnabled()) return themesToUnlock();
    std::vector<std::string> ids = excluded.Config().FilterExcludedThemes(themesToUnlock());
    if (ids.empty()) return {DefaultTheme()};
    for (const std::string& kept : {themeSelected(), DefaultTheme()}) {
        if (!kept.empty() && excluded.Config().IsThemeExcluded(kept) && !std::ranges::count(ids, kept))
            ids.push_back(kept);
    }
    return ids;
}

void ThemeShop::SortCards() {
    const std::vector<std::string>& countries = TheThemeCatalogue().countries;
    const bool countriesFirst = std::ranges::count(countries, GlobalService::Instance().actionPhaseThemes) > 0;
    std::ranges::stable_sort(themeShopItemsAll, std::greater(), [&](const Card& card) {
        return std::tuple(card->themeId == themeSelected(),
                          countriesFirst && std::ranges::count(countries, card->themeId),
                          card->state == ThemeShopItemState::UNLOCKED);
    });
}

engine::ListCell* ThemeShop::OnGetItemByIndex(engine::VirtualList& list, int index) const {
    const Card& card = themeShopItemsAll[static_cast<std::size_t>(index)];
    card->state = GetStateThemeItem(card->themeId);
    card->isSelected = card->themeId == themeSelected();
    engine::ListCell& cell = list.Take();
    cell.Owner().Get<ThemeShopItem>()->Init(card);
    return &cell;
}

engine::VirtualList* ThemeShop::GetLoopListView() const { return mLoopListView.Get(); }

int ThemeShop::IndexOf(std::string_view themeId) const {
    const auto found = std::ranges::find(themeShopItemsAll, NormalThemeId(themeId), &ThemeShopItemData::themeId);
    return found == themeShopItemsAll.end() ? -1 : static_cast<int>(found - themeShopItemsAll.begin());
}

ThemeShopItem* ThemeShop::ShownCard(std::string_view themeId) const {
    const int index = IndexOf(themeId);
    const engine::ListCell* cell = index < 0 ? nullptr : mLoopListView->At(index);
    return cell ? cell->Owner().Get<ThemeShopItem>() : nullptr;
}

void ThemeShop::ResortAndRefreshShopUI(const std::string& themeId) {
    SortCards();
    if (IndexOf(themeId) >= 0) Refresh();
}

void ThemeShop::Refresh() const {
    if (!themeShopItemsAll.empty()) mLoopListView->Refill();
}

void ThemeShop::BackToStart() const { mLoopListView->JumpTo(0, {.seconds = 0.5, .ease = engine::Ease::InOutCubic}); }

// --- trying a theme

void ThemeShop::ThemeShopItemData_OnClick(ThemeShopItem& card) {
    if (card.ThemeID() != themeSelected()) StartLoadTheme(card.ThemeID());
}

void ThemeShop::StartLoadTheme(const std::string& themeId) {
    const int index = IndexOf(themeId);
    if (waitingLoadingTheme || waitingUnlockTheme || index < 0) return;
    themeShopItemIsLoading = themeShopItemsAll[static_cast<std::size_t>(index)];
    themeShopItemIsLoading->progress = 0;
    SetLoading(true);
    _CosmeticController->StartLoad(themeShopItemIsLoading->themeId, {this, &ThemeShop::OnPreviewLoaded},
                                   {this, &ThemeShop::OnPreviewFailed}, {this, &ThemeShop::OnPreviewProgress});
}

void ThemeShop::SetLoading(bool isLoading) {
    waitingLoadingTheme = themeShopItemIsLoading->isLoading = isLoading;
    if (_loadingTheme) _loadingTheme->SetActive(isLoading);
    if (ThemeShopItem* card = ShownCard(themeShopItemIsLoading->themeId)) card->UpdateState();
}

void ThemeShop::OnPreviewProgress(IThemeLoader& loader) const {
    themeShopItemIsLoading->progress = loader.Progress;
    if (const ThemeShopItem* card = ShownCard(themeShopItemIsLoading->themeId)) card->UpdateOnProgress(loader.Progress);
}

void ThemeShop::OnPreviewLoaded(IThemeLoader& loader) {
    SetLoading(false);
    GamePlayCore& core = GamePlayCore::Instance();
    if (core.isPlaying || !Active()) return;
    const Card card = themeShopItemIsLoading;
    themeSelected() = ThemeIdOf(loader.ThemeAddress);  // the default one, if the other was damaged
    _CosmeticController->ApplyTheme(&loader, themeSelected(), true);
    core.ReloadTileSet();
    Refresh();
    ShowTileForUnlock(themeSelected());
    AnalyticsHelper::LogThemePreviewEvent(card->themeId, IndexOf(card->themeId) + 1, UnlockType(*card), kLocation,
                                          card->themeId == themeSelected());
    OnThemeLoaded();
}

// Once only: if the default theme fails too, what is worn stays on.
void ThemeShop::OnPreviewFailed(IThemeLoader&) {
    SetLoading(false);
    const Card card = themeShopItemIsLoading;
    AnalyticsHelper::LogThemePreviewEvent(card->themeId, IndexOf(card->themeId) + 1, UnlockType(*card), kLocation,
                                          false);
    if (card->themeId != DefaultTheme()) StartLoadTheme(DefaultTheme());
}

// --- unlocking it

void ThemeShop::ShowTileForUnlock(const std::string& themeId) {
    const engine::Ref<TileStart> tile =
        UsesOwnTile() ? startTile : GamePlayCore::Instance().SceneController()->startTile;
    if (!tile) return;
    if (IsThemeUnlocked(themeId)) return tile->HideAdsStateUnlock();
    if (!UsesOwnTile()) tile->SetLane(kUnlockLane);
    const auto unlocked = [this, tile] {
        const ThemeShopItemData& card = *themeShopItemIsLoading;
        AnalyticsHelper::LogThemeUnlockedEvent(card.themeId, IndexOf(card.themeId) + 1, UnlockType(card), kLocation,
                                               true);
        if (tile) tile->HideAdsStateUnlock();
    };
    tile->InitForUnlockTheme({*this, [this, unlocked] { OnTapUnlockTheme({*this, unlocked}); }},
                             adsBadgeTemplate.Get());
}

void ThemeShop::OnTapUnlockTheme(engine::Delegate<void()> onComplete) {
    if (waitingUnlockTheme || waitingLoadingTheme) return;
    if (IsThemeUnlocked(themeSelected())) return onComplete();  // it was given meanwhile
    AudioEffectManager::Instance().FadeActionPhaseBackgroundIdle(0);
    OnUnlockComplete = std::move(onComplete);
    UnlockTheme(themeSelected());
}

void ThemeShop::UnlockTheme(const std::string& themeId) {
    if (waitingUnlockTheme || IsThemeUnlocked(themeId)) return;
    themeUnlockCurrently = themeId;
    waitingUnlockTheme = true;
    AdHelper::ShowRewardedVideoAds(TypeReward::unlock_theme, "ThemeShopPopup", "theme_shop");
}

void ThemeShop::UnlockThemeLocally(const std::string& themeId) {
    AudioEffectManager::Instance().FadeActionPhaseBackgroundIdle(1);
    SaveThemeLocally(themeId);
    Refresh();
    if (const auto complete = std::exchange(OnUnlockComplete, {})) complete();
}

// Only this message says what a reward is for: the ad layer's own event comes for any video.
void ThemeShop::ShowVideoRewardSuccess(const Message&) {
    waitingUnlockTheme = false;
    if (!themeUnlockCurrently.empty()) UnlockThemeLocally(std::exchange(themeUnlockCurrently, {}));
}

void ThemeShop::HandleAdEvent(const AdsEvent& event) {
    if (event.type == AdsEventType::REWARD_ADS_CLOSE) EndVideo();
}

void ThemeShop::OnVideoOver(const Message&) { EndVideo(); }

// The message of a reward is queued, and may come a moment after the video has closed.
engine::Task<> ThemeShop::EndVideo() {
    if (!waitingUnlockTheme) co_return;
    waitingUnlockTheme = false;
    AudioEffectManager::Instance().FadeActionPhaseBackgroundIdle(1);
    co_await engine::UnscaledSeconds(1);
    if (!waitingUnlockTheme) themeUnlockCurrently.clear();
}

}  // namespace game
