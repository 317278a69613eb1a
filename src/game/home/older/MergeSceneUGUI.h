#pragma once
#include "engine/scene/Entity.h"
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/ui/slides/AnimHorizontal.h"

namespace game {

class AnimControllerUGUI;
class ObjecSceneType;
class PrefabLoader;
class StateSwichAnimControl;

// A component of an overlay's panel that wants the data with which it was asked for.
class IOverlayPanel {
public:
    virtual ~IOverlayPanel() = default;
    virtual void OnSet(const engine::Any& data) = 0;
};

// The older tab host, scene MergeSceneUI_1: song list, social and search side by side, and one overlay at a time
// (settings, leaderboard, level ranking, challenge) for which the tab slides down. A request that comes at the wrong
// moment changes nothing.
class MergeSceneUGUI : public SSController, public Injected<MergeSceneUGUI> {
public:
    struct CustomMersceneType {
        MergeSceneType s_type = MergeSceneType::NONE;
        bool forceToSongList = false;
    };
    static engine::Ref<MergeSceneUGUI>& Instance();

    engine::Ref<AnimControllerUGUI> animControllerUGUI;
    std::vector<engine::Ref<ObjecSceneType>> listSceneSwich;
    engine::Ref<StateSwichAnimControl> stateSwichctrTmp;
    engine::Ref<PrefabLoader> onlineLoader, searchLoader;
    engine::Ref<engine::Entity> root;    // of overlays
    engine::Ref<engine::Entity> btnTop;  // hidden while one is open
    MergeSceneType currenTab = MergeSceneType::NONE;

    void Construct(Container* resolver) { resolver_ = resolver; }
    void OnSet(const engine::Any& data) override;  // a MergeSceneType or a CustomMersceneType; nothing: SOCIAL
    void OnKeyBack() override;

    // --- tabs
    void OpenObjecScene(MergeSceneType type, const engine::Any& data = {});
    MergeSceneType GetCurrenTab() const { return currenTab; }
    void BackToBeforeTab() { OpenObjecScene(beforeTab); }
    MergeSceneType GetBackScene() const;
    ObjecSceneType* GetTabByType(MergeSceneType tab) const;
    void SetActive(MergeSceneType tab, bool active) const;
    AnimHorizontal* GetAnimSwich(MergeSceneType tab) const;
    void AddAnimSwich(AnimHorizontal* anim);
    void RemoveAnimSwich(AnimHorizontal* anim) { std::erase(animSwich, engine::Ref(anim)); }
    void onSearchLoader(engine::Entity* panel);
    void onOnlineLoader(engine::Entity* panel);

    // --- overlays
    void OpenSettingTab() { OpenOverlay(MergeSceneType::SETTING); }
    void OpenLeaderBoard() { OpenOverlay(MergeSceneType::LEADERBOARD); }
    void OpenLlRanking(const Message& message) { OpenOverlay(MergeSceneType::LVRANKING, message.data); }
    void OpenChallenge() { OpenOverlay(MergeSceneType::CHALLENGE); }
    void SettingBack() { CloseOverlay(MergeSceneType::SETTING); }
    void LeaderBoardBack() { CloseOverlay(MergeSceneType::LEADERBOARD); }
    void LvRankingBack() { CloseOverlay(MergeSceneType::LVRANKING); }
    void ChallengeBack() { CloseOverlay(MergeSceneType::CHALLENGE); }
    void OpenDailyQuest() const;
    void CallLoadScene() { Start(LoadRankingPanel()); }
    void ActiveBtnTop() const;
    void UnActiveBtnTop() const;

    DESCRIBED(MergeSceneUGUI, animControllerUGUI, listSceneSwich, stateSwichctrTmp, onlineLoader, searchLoader, root,
              btnTop, BackToBeforeTab, OpenSettingTab, OpenLeaderBoard, OpenChallenge, SettingBack, LeaderBoardBack,
              LvRankingBack, ChallengeBack, OpenDailyQuest, CallLoadScene)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override { messages_.Clear(); }
    void MakeCurrent(MergeSceneType type);
    void LoadSearch();
    void OnJumpToAlbum(const Message&);
    void OpenOverlay(MergeSceneType type, const engine::Any& data = {});
    void CloseOverlay(MergeSceneType type);
    engine::Routine Opening(MergeSceneType type, engine::Any data);
    engine::Routine Closing(MergeSceneType type);
    engine::Routine LoadRankingPanel();
    engine::Entity* MakePanel(const char* address) const;

    Container* resolver_ = nullptr;
    MergeSceneType beforeTab = MergeSceneType::SONGLIST;
    std::vector<engine::Ref<AnimHorizontal>> animSwich;  // of the tabs and the overlay
    engine::Ref<engine::Entity> searchTab, objTmp;
    bool waitAnim = false, waitChange = false;  // an overlay, or a tab, is changing
    MessageSubscriptions messages_;
};

}  // namespace game
