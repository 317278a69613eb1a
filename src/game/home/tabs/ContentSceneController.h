#pragma once
#include "game/home/tabs/LayoutSceneType.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/NavigateData.h"

namespace game {

// The tab host of the home screen: shows one tab at a time, slides between them in the order of its list, and follows
// navigation requests. Anybody changes the tab with the message SetSceneType, and hears of it by OnChangeSceneType.
class ContentSceneController : public engine::Component {
public:
    static constexpr const char *QUEST = "QuestGroup", *SHOP = "ShopGroup", *ONLINE = "OnlineGroup";

    engine::Ref<engine::Entity> Center, Top, Bot, Left, Right;
    std::vector<engine::Ref<LayoutSceneType>> listScene;
    float BotOffset = 112;  // room for the bottom bar

    MergeSceneType CurrentSceneType() const { return _currentSceneType; }
    void SetCurrentSceneType(MergeSceneType value);  // refuses a tab that is not listed
    // Loads the first tab, or changes to it; lifts the transition cover. NONE: HOME, or the tab that is shown.
    void InitSceneType(MergeSceneType sceneType, engine::Delegate<void()> OnFinishInit = {});
    bool IsInit() const { return isInit; }
    LayoutSceneType* LayoutOf(MergeSceneType tab) const;

    void Navigate(NavigateData data);  // waits while the host is hidden or not ready
    static bool TryBuildDiscoveryPaths(std::string_view destination, const std::string& id,
                                       std::vector<std::string>& paths);

    static bool IsHomeHidden();       // from a new player, by the feature HideHome
    static bool IsSongListBare();     // home's first tab has no bottom bar: home is hidden, or the level too low
    static bool IsBottomBarHidden();  // now; from any other tab it leads back
    void CheckHideBottomBar() { SetStateHideBottom(IsBottomBarHidden()); }
    void SetStateHideBottom(bool isHide);

    DESCRIBED(ContentSceneController, Center, Top, Bot, Left, Right, listScene, BotOffset)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    TabAnchors Anchors() const { return {Center, Top, Bot, Left, Right}; }
    engine::Routine InitLayouts(engine::Delegate<void()> OnFinishInitScene);
    engine::Task<bool> ShowFirstTab();
    void NoteWhereThePlayerIs() const;
    void SwitchSceneType(MergeSceneType current, MergeSceneType next);
    void OnLoadFailed(MergeSceneType tab);
    void HandleQuestScene();
    void CheckNavigateData();
    engine::Routine Follow(NavigateData data);
    engine::Routine ShowCategoryLater(std::vector<engine::Any> category);

    void OnSetSceneType(const Message& message);
    void OnJumpDiscovery(const Message& message);
    void OnShowBattleRankingTut(const Message& message) { stopSwitch = message.data.Or(false); }
    void OnSwitchMode(const Message&);
    void OnNavigateDiscoveryTarget(const Message& message);

    MergeSceneType _currentSceneType = MergeSceneType::NONE;
    std::optional<NavigateData> navigateData;
    engine::Started initialising_;
    MessageSubscriptions messages_;
    bool stopSwitch = false, isInit = false;
};

}  // namespace game
