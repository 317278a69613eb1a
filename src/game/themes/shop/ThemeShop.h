#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"

namespace engine {
class ListCell;
class Template;
class VirtualList;
}  // namespace engine

namespace game {

class CosmeticController;
class IThemeLoader;
class TemplateThemeManager;
class ThemeShopItem;
class TileStart;
enum class ThemeShopItemState : int;
struct AdsEvent;
struct Message;
struct ThemeShopItemData;

// The strip of theme cards under the start tile, and the register of who owns which theme. A tap on a card puts the
// theme on at once; a locked one turns the start tile into one that plays a video, whose reward is the theme.
class ThemeShop : public Listener, public IThemeManager, public IThemeMoodProvider, public Injected<ThemeShop> {
public:
    using Card = std::shared_ptr<ThemeShopItemData>;

    // --- for the whole run
    static std::vector<std::string>& themesToUnlock();         // those that have a card, in order
    static bool HasCard(const std::string& themeId);           // unless that one is excluded
    static std::vector<std::string> ThemesToWin();             // locked ones with a card: what a gift can be
    static const std::vector<std::string>& themesForFree();    // the themes that everybody has
    static const std::vector<std::string>& defaultThemes();    // addresses of built-in ones
    static std::string& themeSelected();                       // what the play wears
    static bool IsThemeUnlocked(const std::string& themeId);   // a song's own theme is, while that song is loaded
    static void SaveThemeLocally(const std::string& themeId);  // it is the player's for good
    static void UnlockAllThemesLocally();
    static std::vector<std::string> WonThemes();  // the player's themes, without the free ones
    static void ReplaceWonThemes(const std::vector<std::string>& themeIds);
    static ThemeShopItemState GetStateThemeItem(const std::string& themeId);

    engine::Ref<engine::VirtualList> mLoopListView;
    engine::Ref<CosmeticController> _CosmeticController;
    engine::Ref<TileStart> startTile;  // the shop's own start tile, which may take the place of the theme's
    engine::Ref<engine::Entity> _loadingTheme;
    engine::Ref<engine::Entity> adsBadgeTemplate;
    engine::Event<> OnThemeLoaded;  // another theme was put on

    void Construct(TemplateThemeManager* templateThemeManager) { _templateThemeManager = templateThemeManager; }

    engine::Entity* GetThemeMoodObject() override;
    std::string GetCurrentThemeID() const override { return themeSelected(); }
    bool IsDarkTheme(std::string_view themeId) const override;
    bool IsDynamicBackgroundTheme() const override;

    // --- cards
    std::vector<std::string> GetDisplayableThemes() const;
    const std::vector<Card>& GetThemeShopItemsAll() const { return themeShopItemsAll; }
    engine::VirtualList* GetLoopListView() const;
    int IndexOf(std::string_view themeId) const;               // -1 without a card
    ThemeShopItem* ShownCard(std::string_view themeId) const;  // null while it is out of sight
    void ResortAndRefreshShopUI(const std::string& themeId);
    void Refresh() const;
    void BackToStart() const;
    void Hide() const;

    // --- trying and unlocking
    bool CanLoadTheme() const { return !waitingLoadingTheme; }
    bool CanUnlockTheme() const { return !waitingUnlockTheme; }
    void StartLoadTheme(const std::string& themeId);
    void ShowTileForUnlock(const std::string& themeId);
    void OnTapUnlockTheme(engine::Delegate<void()> onComplete);
    void UnlockTheme(const std::string& themeId);
    void UnlockThemeLocally(const std::string& themeId);

    DESCRIBED(ThemeShop, mLoopListView, _CosmeticController, startTile, _loadingTheme, adsBadgeTemplate, Hide,
              BackToStart)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;

    void SortCards();
    engine::ListCell* OnGetItemByIndex(engine::VirtualList& list, int index) const;
    void ThemeShopItemData_OnClick(ThemeShopItem& card);
    void SetLoading(bool isLoading);
    void OnPreviewProgress(IThemeLoader& loader) const;
    void OnPreviewLoaded(IThemeLoader& loader);
    void OnPreviewFailed(IThemeLoader& loader);
    void HandleAdEvent(const AdsEvent& event);
    void ShowVideoRewardSuccess(const Message& message);
    void OnVideoOver(const Message& message);
    engine::Task<> EndVideo();

    TemplateThemeManager* _templateThemeManager = nullptr;
    std::vector<Card> themeShopItemsAll;
    Card themeShopItemIsLoading;       // the one that was tried last
    std::string themeUnlockCurrently;  // empty unless its video was asked for
    bool waitingUnlockTheme = false, waitingLoadingTheme = false;
    engine::Delegate<void()> OnUnlockComplete;
    std::shared_ptr<engine::Object> moodDefault_;
};

}  // namespace game
