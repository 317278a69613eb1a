// Views: what each is told, popups one after the other, and requests that are turned down.
#include <fstream>

#include "../TestRun.h"
#include "engine/base/AtLoad.h"
#include "engine/host/App.h"
#include "engine/host/Journal.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "game/app/SceneManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/signals/SignalBus.h"
#include "game/tutorial/steps/TutorialStepSystem.h"
#include "game/tutorial/steps/UITutorialStep.h"
#include "game/ui/transitions/SV_TransitionManager.h"
#include "game/ui/views/SVTween.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/layers/PopupViewCtrl.h"

using namespace game;

namespace {

std::string told;

class ToldView : public SVView {
public:
    void OnSet(const engine::Any& given) override { Tell("Set" + std::to_string(given.Or(0))); }
    void Init() override { Tell("Init"); }
    void OnEnableFS() override { Tell("Enable"); }
    void OnAfterShow() override { Tell("Shown"); }
    void OnAfterHide() override {
        Tell("Hidden");
        if (const auto then = std::exchange(whenHidden, {})) then();
    }
    engine::Delegate<void()> whenHidden;
    DESCRIBED(ToldView)

private:
    void Tell(const std::string& what) const { told += Owner().name + "." + what + " "; }
};
class Curtain : public SV_TransitionView, public ITransitionViewOf<int> {
public:
    void Bind(const int& data) override { told += std::to_string(data); }
    engine::Task<> ShowAsync() override { co_return Owner().SetActive(true); }
    engine::Task<> HideAsync() override { co_return Owner().SetActive(false); }
    DESCRIBED(Curtain)
};
AT_LOAD(engine::RegisterType<ToldView>() && engine::RegisterType<Curtain>());

struct Views : TestRun {
    Views() {
        told.clear();
        std::filesystem::create_directories(folder + "/templates/views");
        for (const char* name : {"ShopPopup", "QuestInfo", "GiftPopUp", "LevelUpPopup"}) Write(name, "{}");
        Write("QuestNoti", R"({ "removeOnClose": true })");
        engine::TheAssets().AddFolder(folder);
        MessageBus::Instance().Initialize();
    }
    void Write(const std::string& view, const std::string& fields) const {
        std::ofstream(folder + "/templates/views/" + view + ".json")
            << R"({ "RectBox": { "at": "Fill" }, "ToldView": )" + fields + "}";
    }
    std::string Told() {
        Frames(60);
        return std::exchange(told, "");
    }
    ToldView& Open(PopupID id) {
        Root().LoadPopup(id);
        Told();
        return dynamic_cast<ToldView&>(*Root().top);
    }
    static bool IsDimmed() { return Root().ManagerOf(TypeView::POPUP)->Fader->Active(); }
    static SV_Root& Root() { return SV_Root::Instance(); }
};

}  // namespace

TEST_F(Views, TellsAViewInOrder) {
    const engine::Task<PopupAnswer> answer = Root().LoadPopup(PopupID::ShopPopup, 1);
    EXPECT_EQ(Told(), "ShopPopup.Set1 ShopPopup.Init ShopPopup.Enable ShopPopup.Shown ");
    EXPECT_EQ(answer.Result(), PopupAnswer::Opened);
    Root().Close();
    EXPECT_EQ(Told(), "ShopPopup.Hidden ");
    EXPECT_FALSE(Root().IsPopupBusy());
    Root().LoadPopup(PopupID::ShopPopup, 2);  // the same one again
    EXPECT_EQ(Told(), "ShopPopup.Set2 ShopPopup.Enable ShopPopup.Shown ");
}

TEST_F(Views, ShowsPopupsOneAfterTheOther) {
    Root().LoadPopup(PopupID::QuestNoti);
    const auto low = Root().LoadPopup(PopupID::ShopPopup, 0, true, 0);
    const auto high = Root().LoadPopupAsync(PopupID::QuestInfo, 0, true, 5);
    Root().LoadPopup(PopupID::GiftPopUp, 0, true, 5);
    const auto twice = Root().LoadPopup(PopupID::GiftPopUp, 0, true, 5);
    EXPECT_FALSE(low.Done());
    EXPECT_EQ(high.Result(), PopupAnswer::Queued);
    EXPECT_EQ(twice.Result(), PopupAnswer::Refused);
    Told();
    for (const char* next : {"QuestInfo", "GiftPopUp", "ShopPopup", ""}) {
        SVView& closing = *Root().top;  // the first one is destroyed when it has gone
        closing.OnClose();
        closing.OnClose();  // a double tap closes only this one
        Told();
        EXPECT_EQ(Root().CurrentPopup(), next);
    }
    EXPECT_EQ(low.Result(), PopupAnswer::Opened);
    EXPECT_FALSE(IsDimmed());
}

// Its second touch would press what lies below the button that closed the popup.
TEST_F(Views, ADoubleTapDoesNotReachWhatLiesBelow) {
    Open(PopupID::ShopPopup).OnClose();
    engine::TheClock().scale = 0;  // also in a pause
    Frames(12);
    const engine::CanvasGroup& dimmer = *Root().ManagerOf(TypeView::POPUP)->Fader;
    EXPECT_TRUE(IsDimmed() && dimmer.blocksTouches);
    Frames(20);
    EXPECT_FALSE(IsDimmed());
    engine::TheClock().scale = 1;
}

TEST_F(Views, AnswersWhatCannotBeShown) {
    const auto missing = Root().LoadPopup(PopupID::ChooseDifficultyPopupLegacy);  // there is no such template
    Told();
    EXPECT_EQ(missing.Result(), PopupAnswer::Refused);
    EXPECT_FALSE(Root().IsPopupBusy());
    Root().OnBlockPopup();
    const auto blocked = Root().LoadPopup(PopupID::ShopPopup), urgent = Root().LoadPopup(PopupID::LevelUpPopup);
    Told();
    EXPECT_EQ(blocked.Result(), PopupAnswer::Refused);
    EXPECT_EQ(urgent.Result(), PopupAnswer::Opened);
    const auto over = Root().LoadPopupClean("QuestInfo", {}, false, 0);
    Told();
    EXPECT_EQ(over.Result(), PopupAnswer::OverTheOther);
    EXPECT_EQ(Root().CurrentPopup(), "LevelUpPopup");
    engine::Destroy(Root().top->Owner());  // from outside: nobody waits for it for ever
    EXPECT_FALSE(Root().IsPopupBusy());
    Told();
    EXPECT_FALSE(IsDimmed());
}

TEST_F(Views, OnlyTheLatestOfTwoLoadsOpens) {
    const auto first = Root().LoadPopup(PopupID::ShopPopup);
    Root().LoadPopup(PopupID::QuestInfo, 0, false);
    EXPECT_EQ(Told(), "QuestInfo.Set0 QuestInfo.Init QuestInfo.Enable QuestInfo.Shown ");
    EXPECT_EQ(first.Result(), PopupAnswer::Refused);
}

TEST_F(Views, AFlowMayNameAPopupTwice) {
    using enum PopupID;
    Root().EnqueuePopupFlow(PopupFlowBuilder().Add(ShopPopup, 1, 1).Add(QuestInfo).Add(ShopPopup, 2, 1).Build());
    for (const char* next : {"ShopPopup.Set1", "ShopPopup.Hidden ShopPopup.Set2", "QuestInfo.Set0"}) {
        EXPECT_NE(Told().find(next), std::string::npos) << next;
        Root().Close();
    }
}

TEST_F(Views, APopupMayOpenAgainAsItGoes) {
    Open(PopupID::ShopPopup).whenHidden = [] { Root().LoadPopup(PopupID::ShopPopup, 2); };
    Root().Close();
    EXPECT_EQ(Told(), "ShopPopup.Hidden ShopPopup.Set2 ShopPopup.Enable ShopPopup.Shown ");
    EXPECT_TRUE(Root().top->Active());
}

TEST_F(Views, OneThatIsClosedWhileItComesIsToldSo) {
    Open(PopupID::ShopPopup).OnClose();
    Told();
    Root().LoadPopup(PopupID::ShopPopup);
    Frames(3);
    Root().Close();
    EXPECT_EQ(Told(), "ShopPopup.Set0 ShopPopup.Enable ShopPopup.Hidden ");
    EXPECT_FALSE(Root().IsPopupBusy() || IsDimmed());
}

TEST_F(Views, ASongThatBeginsDropsThePopupsOfTheMenu) {
    Open(PopupID::ShopPopup);
    const auto waiting = Root().LoadPopup(PopupID::QuestInfo);
    MessageBus::Announce({MessageBusType::OnMergeSceneShowLoading, {}});
    EXPECT_EQ(Told(), "ShopPopup.Hidden ");
    EXPECT_EQ(waiting.Result(), PopupAnswer::Refused);
    EXPECT_FALSE(Root().IsPopupBusy());
}

// On a slow machine it takes a while, in which the player may have chosen a song, or left one.
TEST_F(Views, APopupThatIsStillBeingMadeComesNeitherOverASongNorAfterOne) {
    using enum game::Scenes;
    for (const auto& [popup, asking, next, isSeen] : {std::tuple(PopupID::ShopPopup, ResultUI, GamePlay, false),
                                                      {PopupID::QuestInfo, GamePlay, MergeSceneUI_3, false},
                                                      {PopupID::GiftPopUp, ResultUI, MergeSceneUI_3, true}}) {
        SceneManager::OnProgressChangeScene(asking);
        const auto answer = Root().LoadPopup(popup);
        SceneManager::OnProgressChangeScene(next);
        Told();
        EXPECT_EQ(answer.Result() == PopupAnswer::Opened, isSeen) << engine::KeyToText(popup);
    }
}

TEST_F(Views, AMenuThatIsLeftForASongOpensNothingMore) {
    const auto overlay = Root().LoadOverlay(PopupID::QuestNoti);
    SceneManager::OpenScene(game::Scenes::GamePlay);
    const auto late = Root().LoadPopup(PopupID::ShopPopup), ofTheWay = Root().LoadPopup(PopupID::QuestInfo, {}, false);
    Frames(5);
    EXPECT_FALSE(overlay.Result());
    EXPECT_EQ(late.Result(), PopupAnswer::Refused);
    EXPECT_EQ(ofTheWay.Result(), PopupAnswer::Opened);
}

// A popup that cannot wait lies over the overlay, which comes back after it. One that is closing is no longer there.
TEST_F(Views, APopupIsNeverBelowAnOverlay) {
    Root().LoadOverlay(PopupID::ShopPopup);
    Told();
    const auto over = Root().LoadPopup(PopupID::QuestInfo, {}, false);
    Told();
    EXPECT_EQ(over.Result(), PopupAnswer::OverTheOther);
    Root().currentOverlayView->OnClose();
    EXPECT_EQ(Told(), "ShopPopup.Enable ShopPopup.Shown QuestInfo.Hidden ");
    Root().currentOverlayView->OnClose();
    const auto after = Root().LoadPopup(PopupID::GiftPopUp, {}, false);
    Told();
    EXPECT_EQ(after.Result(), PopupAnswer::Opened);
    EXPECT_FALSE(Root().HaveOverlay());
}

TEST_F(Views, APopupWaitsForTheSceneThatAskedForIt) {
    Open(PopupID::ShopPopup);
    Root().LoadPopup(PopupID::QuestInfo);
    SceneManager::OnProgressChangeScene(game::Scenes::ResultUI);
    Root().Close();
    EXPECT_EQ(Told(), "ShopPopup.Hidden ");
    SceneManager::OnProgressChangeScene(game::Scenes::IntroScene);
    Told();
    EXPECT_EQ(Root().CurrentPopup(), "QuestInfo");
}

TEST_F(Views, ScreensReturnWithTheirDataAndGoOnFromWhereTheyPaused) {
    Root().LoadScreen(PopupID::ShopPopup, 1);
    Told();
    SVView& shop = *Root().currentScreenView;
    Root().LoadScreen(PopupID::QuestInfo, 2);
    Told();
    EXPECT_FALSE(shop.Active());
    Root().currentScreenView->OnClose();
    Frames(6);
    shop.PauseTransition();
    Told();
    const engine::RectBox& box = engine::RectBox::Need(shop.Owner());
    const float paused = box.AnchorMin().x;
    EXPECT_GT(paused, 0);  // on its way from the right
    EXPECT_LT(paused, 1);
    shop.svManager->UpdateView("ShopPopup", shop.data);
    EXPECT_EQ(box.AnchorMin().x, paused);
    EXPECT_EQ(Told(), "ShopPopup.Shown ");
    EXPECT_EQ(box.AnchorMin().x, 0);
    EXPECT_EQ(shop.data.Or(0), 1);
    EXPECT_EQ(Root().CurrentScreen(), "ShopPopup");
}

TEST_F(Views, AViewWithAMotionOfItsOwnComesAndGoesByIt) {
    Write("ShopPopup", R"({ "useAinmation": true, "animationController": "." }, "SSuGUIScaleAnimation": {})");
    ToldView& shop = Open(PopupID::ShopPopup);
    EXPECT_EQ(shop.Owner().LocalScale().x, 1);
    shop.OnClose();
    EXPECT_EQ(Told(), "ShopPopup.Hidden ");
    EXPECT_EQ(shop.Owner().LocalScale().x, 0);
}

TEST_F(Views, ASecondLayerOfPopupsDestroysItself) {
    const SVManager* first = Root().ManagerOf(TypeView::POPUP);
    engine::Entity& other = engine::Create("Other");
    other.Add<PopupViewCtrl>();
    EXPECT_EQ(other.Get<PopupViewCtrl>(), nullptr);
    EXPECT_EQ(PopupViewCtrl::API(), first);
}

TEST_F(Views, TheGamesScopesReachTheRoot) {
    engine::TheScenes().Load("ScenesManager");
    for (int i = 0; i < 600 && SceneManager::CurrentScene() != game::Scenes::MergeSceneUI_3; ++i) Frames();
    ASSERT_EQ(FindGameService<SV_Root>(), &Root());
    Open(PopupID::ShopPopup);
    Root().LoadPopup(PopupID::QuestInfo, {}, false);
    Root().LoadPopup(PopupID::GiftPopUp);
    Told();
    FindGameService<SignalBus>()->Fire(CloseAllPopupSignal());
    EXPECT_FALSE(Root().HavePopup() || Root().HaveOverlay());
    EXPECT_EQ(Root().ManagerOf(TypeView::POPUP)->GetViewQueueCount(), 1);
    Told();
    EXPECT_EQ(Root().CurrentPopup(), "GiftPopUp");  // it still has its turn
}

// A popup would hide what the tour points at, and one that the tour closed may not leave the others waiting for ever.
TEST_F(Views, PopupsComeAfterATour) {
    engine::TheScenes().Load("ScenesManager");
    for (int i = 0; i < 600 && SceneManager::CurrentScene() != game::Scenes::MergeSceneUI_3; ++i) Frames();
    Told();
    Open(PopupID::ShopPopup);
    const auto waiting = Root().LoadPopup(PopupID::QuestInfo);
    engine::Entity& target = engine::Create("Target", &Root().canvas->Owner());
    target.Add<engine::RectBox>();
    auto& step = target.Add<UITutorialStep>();
    step.target = target.Get<engine::RectBox>();
    SignalBus& signals = *FindGameService<SignalBus>();
    signals.Fire(CloseAllPopupSignal());
    signals.Fire(RunTutorialStepSignal{"tour", {&step}});
    const auto late = Root().LoadPopup(PopupID::GiftPopUp);
    Told();
    EXPECT_FALSE(waiting.Done() || late.Done() || Root().IsPopupBusy());
    engine::TheWorld().FindAny<TutorialStepSystem>()->OnKeyBack();
    Told();
    EXPECT_EQ(Root().CurrentPopup(), "QuestInfo");
    Root().Close();
    Told();
    EXPECT_EQ(late.Result(), PopupAnswer::Opened);
}

TEST_F(Views, GivesMemoryBackNowAndThenButNotInAPlay) {
    Root();
    engine::TheJournal().Keep();
    const auto cleanUpsAfter = [this](double time) {
        seconds += time;
        engine::TheApp().lowMemory();
        return std::ranges::count_if(engine::TheJournal().Lines(),
                                     [](auto& line) { return line.ends_with("given back"); });
    };
    EXPECT_EQ(cleanUpsAfter(15), 1);
    EXPECT_EQ(cleanUpsAfter(14), 1);
    SceneManager::OnProgressChangeScene(game::Scenes::GamePlay);
    EXPECT_EQ(cleanUpsAfter(20), 1);
}

TEST_F(Views, ATransitionTakesOnlyItsOwnKindOfData) {
    auto& transitions = engine::Create("Transitions").Add<SV_TransitionManager>();
    transitions._transitions[TransitionID::SongLoading] = engine::Create("Curtain").Add<Curtain>();
    transitions.EndTransitionAsync(TransitionID::SongLoading);
    EXPECT_THROW(transitions.PlayTransitionAsync(TransitionID::SongLoading, 0.5f).Result(), std::logic_error);
    EXPECT_FALSE(transitions.IsActive(TransitionID::SongLoading));
    transitions.PlayTransitionAsync(TransitionID::SongLoading, 7);
    EXPECT_TRUE(transitions.IsActive(TransitionID::SongLoading));
    EXPECT_EQ(told, "7");
    EXPECT_TRUE(transitions.PlayTransitionAsync(TransitionID::LavaQuest).Done());
}

TEST_F(Views, TweensTellTheirEnds) {
    std::vector<float> parts;
    const auto run = [&](engine::Ref<SV_Root> on) {
        on->StartStep(SVTween::Run(0.1f, [&](float part) { parts.push_back(part); }, 0.05f, TweenType::EaseIn));
    };
    run(Root());
    EXPECT_TRUE(parts.empty());
    Frames(20);
    EXPECT_EQ(parts.front(), 0);
    EXPECT_EQ(parts.back(), 1);
    EXPECT_TRUE(std::ranges::is_sorted(parts));
    EXPECT_LT(SVTween::Ease(TweenType::BackEaseInOut, 0.2f), 0);
    EXPECT_GT(SVTween::Ease(TweenType::BackEaseInOut, 0.8f), 1);
}
