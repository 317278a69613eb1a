// SceneManager: where the player is taken, and what is kept of it.
#include "SceneStack.h"
#include "engine/base/AtLoad.h"
#include "game/app/SceneManager.h"
#include "game/kit/bus/MessageBus.h"

using namespace game;

namespace {

class Menu : public SSController, public IMenuScene {
public:
    void OnSet(const engine::Any& data) override {
        SceneManager::RegisterMenu(this);
        const auto* next = data.Find<Data>();
        if (next) SceneManager::OpenSceneNormal(next->nextScene, next->data, false, false, next->onNextSceneLoaded);
    }
    void SetMenuState(MainMenuState nextState) override { state = nextState; }
    void SetMenuBtn(int) override {}
    void SwitchTab(bool) override {}
    void SwitchTab(int) override {}
    MainMenuState state = MainMenuState::None;
    DESCRIBED(Menu)
};
AT_LOAD(engine::RegisterType<Menu>());

struct Navigation : SceneStack {
    Navigation() {
        for (const char* name : {"ModeMenu", "MergeSceneUI_1", "GamePlayOnline", "ResultUI", "ThanksPopUp"}) {
            Write(name, R"("ToldScreen": {})");
        }
        MessageBus::Instance().Initialize();
        MessageBus::Instance().Subscribe(MessageBusType::OnSceneLoaded, [this](const Message& message) {
            loaded.push_back(message.data.Or(Scenes::Empty));
        });
        SceneManager::Initialize();
        Go(Scenes::ModeMenu);
    }
    void Go(Scenes scene) {
        SceneManager::OpenScene(scene);
        Told();
    }
    std::vector<Scenes> loaded;
};

}  // namespace

TEST_F(Navigation, LeavesAPlayThroughTheMenu) {
    Write("MainMenu_OP3", R"("Menu": {})");
    Go(Scenes::ModeMenu);  // it is there already
    SceneManager::OpenScene(Scenes::GamePlayOnline);
    Frames(10);
    EXPECT_EQ(SceneManager::CurrentScene(), Scenes::ModeMenu) << "a play begins a moment later";
    Go(Scenes::GamePlayOnline);  // a second tap
    Go(Scenes::ResultUI);
    EXPECT_EQ(loaded, (std::vector{Scenes::ModeMenu, Scenes::GamePlayOnline, Scenes::ResultUI}));
    EXPECT_EQ(SceneManager::Instance().BeforeScene, Scenes::GamePlayOnline);
    EXPECT_EQ(OrderOf("MainMenu_OP3"), 9);
    EXPECT_EQ(Stack().GetLoadedSceneController<Menu>("MainMenu_OP3")->state, MainMenuState::ShowTopBar);
}

TEST_F(Navigation, StaysWhereItIsWhenAScreenOrPopupIsMissing) {
    Go(Scenes::Lobby);
    EXPECT_EQ(SceneManager::CurrentScene(), Scenes::ModeMenu);
    const auto missing = SceneManager::OpenPopup(Scenes::SurvayPopUp);
    Told();
    EXPECT_EQ(missing.Result(), PopupAnswer::Refused);
    EXPECT_FALSE(SceneManager::IsPopUpShow());
    Write("Lobby", R"("ToldScreen": {})");
    Go(Scenes::Lobby);
    EXPECT_EQ(Stack().TopScene(), "Lobby");
}

TEST_F(Navigation, TheBackKeyClosesPopupsAndThenLeavesTheModes) {
    const auto back = [this] {
        SceneManager::KeyBackCall();
        Told();
        return Stack().TopScene();
    };
    const auto first = SceneManager::OpenPopup(Scenes::ThanksPopUp);
    SceneManager::OpenPopup(Scenes::ThanksPopUp);  // waits for the first to close
    Told();
    EXPECT_EQ(first.Result(), PopupAnswer::Opened);
    EXPECT_EQ(back(), "ThanksPopUp");
    SceneManager::SetLoadingVisible(true, 100);
    SceneManager::SetLoadingVisible(true, 100);
    EXPECT_EQ(back(), "ThanksPopUp");
    SceneManager::SetLoadingVisible(false);
    EXPECT_EQ(back(), "ThanksPopUp") << "somebody still waits";
    SceneManager::SetLoadingVisible(false);
    EXPECT_EQ(back(), "ModeMenu");
    EXPECT_FALSE(SceneManager::IsPopUpShow());
    EXPECT_EQ(back(), "MergeSceneUI_1");
}

TEST_F(Navigation, PopupsThatWaitAreKeptForTheNextStart) {
    const auto flow = [](int number) { return static_cast<StackPopUpShowFlow>(number); };
    int called = 0;
    SceneManager::RegisterPopupFlowShow(Scenes::ThanksPopUp, flow(5));
    SceneManager::RegisterPopupFlowShow(Scenes::PopularSongPopup, flow(3));  // which is of no use later
    SceneManager::RegisterPopupFlowShow(Scenes::ResultUI, flow(2), "old");
    SceneManager::RegisterPopupFlowShow(Scenes::Lobby, flow(2), "new", [&] { ++called; });
    EXPECT_TRUE(SceneManager::ShowPopUpWithFlow());
    EXPECT_TRUE(Told().starts_with("ResultUI.Set(new)"));
    EXPECT_EQ(called, 1);
    SceneManager::Initialize();
    EXPECT_TRUE(SceneManager::ShowPopUpWithFlow());
    EXPECT_TRUE(Told().starts_with("ThanksPopUp.Set"));
    EXPECT_FALSE(SceneManager::ShowPopUpWithFlow());
}
