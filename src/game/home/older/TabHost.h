#pragma once
#include "engine/scene/Entity.h"
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

class ObjecSceneType;
class StateSwichAnimControl;

// A component of an overlay's panel that wants the data with which it was asked for.
class IOverlayPanel {
public:
    virtual ~IOverlayPanel() = default;
    virtual void OnSet(const engine::Any& data) = 0;
};

// What the older tab hosts have in common: tabs side by side, and one overlay at a time (settings, leaderboard, level
// ranking, challenge) for which the tab slides down. A request that comes at the wrong moment changes nothing. How
// things slide, and for how long, is the host's own.
class TabHost : public SSController, public Injected<TabHost> {
public:
    std::vector<engine::Ref<ObjecSceneType>> listSceneSwich;
    engine::Ref<StateSwichAnimControl> stateSwichctrTmp;
    engine::Ref<engine::Entity> root;    // of overlays
    engine::Ref<engine::Entity> btnTop;  // hidden while one is open
    MergeSceneType currenTab = MergeSceneType::NONE;

    void Construct(Container* resolver) { resolver_ = resolver; }
    void OnKeyBack() override;

    // --- tabs
    void OpenObjecScene(MergeSceneType type, const engine::Any& data = {});
    MergeSceneType GetCurrenTab() const { return currenTab; }
    void BackToBeforeTab() { OpenObjecScene(beforeTab); }
    MergeSceneType GetBackScene() const;
    ObjecSceneType* GetTabByType(MergeSceneType tab) const;
    void SetActive(MergeSceneType tab, bool active) const;

    // --- overlays
    void OpenSettingTab() { OpenOverlay(MergeSceneType::SETTING); }
    void OpenLeaderBoard() { OpenOverlay(MergeSceneType::LEADERBOARD); }
    void OpenLlRanking(const Message& message) { OpenOverlay(MergeSceneType::LVRANKING, message.data); }
    void OpenChallenge() { OpenOverlay(MergeSceneType::CHALLENGE); }
    void SettingBack() { CloseOverlay(MergeSceneType::SETTING); }
    void LeaderBoardBack() { CloseOverlay(MergeSceneType::LEADERBOARD); }
    void LvRankingBack() { CloseOverlay(MergeSceneType::LVRANKING); }
    void ChallengeBack() { CloseOverlay(MergeSceneType::CHALLENGE); }
    void CallLoadScene() { Start(LoadRankingPanel()); }
    void ActiveBtnTop() const;
    void UnActiveBtnTop() const;

    DESCRIBED(TabHost, listSceneSwich, stateSwichctrTmp, root, btnTop, BackToBeforeTab, OpenSettingTab, OpenLeaderBoard,
              OpenChallenge, SettingBack, LeaderBoardBack, LvRankingBack, ChallengeBack, CallLoadScene)

protected:
    struct Overlay {
        MergeSceneType type;
        const char* address;
        bool overSongList, overSocial, overOthers;
        double afterOpening, afterClosing;  // seconds for which the host stays busy
        bool OpensOver(MergeSceneType tab) const;
    };
    virtual std::span<const Overlay> Overlays() const = 0;
    virtual double BetweenSlides() const = 0;  // seconds from one thing's leaving to the next one's coming
    virtual void SwitchTabs(MergeSceneType type, const engine::Any& data) = 0;
    virtual void Slide(MergeSceneType what, bool down) = 0;                     // a tab, or the overlay
    virtual void TakePanel(engine::Entity& panel, MergeSceneType overlay) = 0;  // waits below the screen
    virtual void DropPanel(MergeSceneType overlay) = 0;
    virtual bool IsInPlace(MergeSceneType overlay) const = 0;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void MakeCurrent(MergeSceneType type);

    MergeSceneType beforeTab = MergeSceneType::SONGLIST;
    bool waitAnim = false;  // an overlay is changing
    MessageSubscriptions messages_;

private:
    const Overlay* OverlayOf(MergeSceneType type) const;
    void OpenOverlay(MergeSceneType type, const engine::Any& data = {});
    void CloseOverlay(MergeSceneType type);
    engine::Routine Opening(MergeSceneType type, engine::Any data);
    engine::Routine Closing(MergeSceneType type);
    engine::Routine LoadRankingPanel();
    engine::Entity* MakePanel(const char* address) const;

    Container* resolver_ = nullptr;
    engine::Ref<engine::Entity> objTmp;  // the overlay that is open
    bool waitChange = false;             // a tab is changing
};

}  // namespace game
