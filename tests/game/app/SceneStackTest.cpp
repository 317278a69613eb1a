// Screens and popups on the scene stack: what each is told, where it stands, and that nothing leaves the player stuck.
#include "SceneStack.h"

#include "engine/base/AtLoad.h"
#include "engine/ui/CanvasGroup.h"

using namespace game;

namespace {

class BadScreen : public SSController {
    DESCRIBED(BadScreen)
    void OnSet(const engine::Any& /*data*/) override { throw std::runtime_error("no"); }
};
AT_LOAD(engine::RegisterType<BadScreen>());

}  // namespace

TEST_F(SceneStack, TellsScenesInOrder) {
    Stack().Screen("Home", "start");
    EXPECT_EQ(Told(), "Home.Set(start) Home.Focus Home.Show Home.Enable ");
    Stack().PopUp("Gift", "first");
    EXPECT_EQ(Told(), "Gift.Set(first) Gift.Enable Gift.Focus Gift.Show Home.Blur ");
    Stack().Close();
    EXPECT_EQ(Told(), "Gift.Blur Gift.Hide Home.Focus ");
    Stack().PopUp("Gift", "again");  // kept meanwhile: it is enabled before it is set
    EXPECT_EQ(Told(), "Gift.Enable Gift.Set(again) Gift.Focus Gift.Show Home.Blur ");
    Stack().Close();
    Told();

    Stack().AddScreen("Added");
    EXPECT_EQ(Told(), "Home.Blur Added.Set() Added.Focus Added.Show Added.Enable ");
    EXPECT_FALSE(Stack().IsSceneActive("Home"));
    Stack().Screen("Other");
    EXPECT_EQ(Told(), "Other.Set() Other.Focus Other.Show Added.Blur Added.Hide Other.Enable ");
    Stack().Screen("Home");  // back to what was on top of it, which is not set anew
    EXPECT_EQ(Told(), "Other.Blur Other.Hide Added.Enable Added.Focus Added.Show ");
    Stack().Screen("Home");  // and to its bottom
    EXPECT_EQ(Told(), "Home.Enable Home.Focus Added.Blur Added.Hide ");
    EXPECT_EQ(Stack().TopScene(), "Home");
}

TEST_F(SceneStack, OutlivesWhatCannotBeOpened) {
    std::ofstream(folder + "/scenes/Foreign.json") << "{}";
    Write("Once", R"("ToldScreen": { "IsCache": false })");
    Write("Bad", R"("BadScreen": {})");
    Write("Silent", R"("name": "Silent")");
    Stack().Screen("Home");
    for (const char* name : {"Missing", "Foreign"}) {
        Stack().Screen(name);
        Stack().PopUp(name);
        Told();
        EXPECT_EQ(Stack().TopScene(), "Home") << name;
        EXPECT_FALSE(Stack().IsShieldActive(0)) << name;
    }
    for (const char* name : {"Silent", "Bad"}) {  // without a controller, and with one that fails
        Stack().PopUp(name);
        Told();
        EXPECT_EQ(Stack().TopScene(), name);
        Stack().Close(false, [] { throw std::runtime_error("nor does this"); });
        Told();
    }
    EXPECT_FALSE(Stack().M_IsBusy());
    Stack().Screen("Once");
    Stack().Screen("Other");
    Told();
    EXPECT_EQ(Stack().GetRoot("Once"), nullptr);
    Stack().Screen("Once");
    Told();
    EXPECT_TRUE(Stack().IsSceneActive("Once"));
}

TEST_F(SceneStack, LaysPopupsOverEachOther) {
    Stack().Screen("Home");
    Stack().PopUp("Gift");
    Stack().PopUp("Question");
    Told();
    EXPECT_EQ((std::vector{OrderOf("Home"), OrderOf("Gift"), OrderOf("Question")}), (std::vector{1, 11, 21}));
    Stack().ClosePopupWithName("Gift");
    Told();
    EXPECT_TRUE(Stack().IsShieldActive(0));
    EXPECT_FALSE(Stack().IsShieldActive(1));
    Stack().PopUp("Third");
    Told();
    EXPECT_GT(OrderOf("Third"), OrderOf("Question"));
    Stack().ClosePopupWithName("Nobody");
    Stack().CloseAllPopupok();
    EXPECT_EQ(Stack().M_StackPopUp(), 0);
    EXPECT_FALSE(Stack().IsShieldActive(0) || Stack().IsShieldActive(1) || Stack().IsShieldActive(2));
}

TEST_F(SceneStack, OpensAPopupAgainOnceItIsClosed) {
    Stack().Screen("Home");
    Stack().PopUp("Gift", "1");
    Told();
    Stack().PopUp("Gift", "2");
    EXPECT_EQ(Told(), "");
    Stack().Close();
    EXPECT_EQ(Told(), "Gift.Blur Gift.Hide Home.Focus Gift.Enable Gift.Set(2) Gift.Focus Gift.Show Home.Blur ");
    EXPECT_FALSE(Stack().M_IsBusy());
}

TEST_F(SceneStack, ShowsTheLoadingOverlayUntilAllAreDone) {
    int timeOuts = 0;
    const engine::Entity& overlay =
        *engine::TheWorld().FindAll<SSController>(engine::Inactive::Include).at(0)->Owner().Parent();
    const auto isUp = [&] { return overlay.Find("Loading")->Active(); };
    Stack().ShowLoading(0, 0.5f, [&] { ++timeOuts; });
    Stack().ShowLoading(0, 0);
    Stack().HideLoading();
    EXPECT_TRUE(isUp());
    Stack().HideLoading();
    EXPECT_FALSE(isUp());
    Stack().ShowLoading(0, 0);  // somebody else's: the old time-out is void
    Frames(60);
    EXPECT_TRUE(isUp());
    EXPECT_EQ(timeOuts, 0);
    Stack().ShowLoading(0, 0.5f, [&] { ++timeOuts; });
    Stack().HideLoading(true);
    Stack().ShowLoading(0, 0.5f, [&] { ++timeOuts; });
    Frames(60);
    EXPECT_FALSE(isUp());
    EXPECT_EQ(timeOuts, 1);
}

TEST_F(SceneStack, ADoubleTapClosesOnePopup) {
    Stack().Screen("Home");
    Stack().PopUp("Gift");
    for (int opening = 0; opening < 2; ++opening) {
        Stack().PopUp("Question");
        Told();
        Stack().GetController("Question")->OnClose();
        Frames(2);
        Stack().GetController("Question")->OnClose();
        Told();
        EXPECT_EQ(Stack().TopScene(), "Gift");
    }
}

TEST_F(SceneStack, AScreenThatReturnsWithoutItsMotionIsSeen) {
    for (const char* motion :
         {R"("TransactionAnimationScene": {})", R"("SSAnimation": { "m_HideBackClip": "popupOut" })"}) {
        Write("Faded", std::string(R"("SSController": { "IsCache": false }, )") + motion);
        Stack().Screen("Faded");
        Stack().AddScreen("Added");
        Stack().AddScreen("Top");
        Stack().BackToScreen();
        Told();
        EXPECT_EQ(Stack().TopScene(), "Faded");
        EXPECT_EQ(Stack().GetRoot("Faded")->Get<engine::CanvasGroup>()->alpha, 1) << motion;
        Stack().Screen("Home");
        Told();
    }
}

TEST_F(SceneStack, PlaysTheMusicOfWhatIsOnTop) {
    Write("Hall", R"("SSController": { "BgmType": "PLAY", "BgmName": "waltz" })");
    Write("Gift", R"("SSController": { "BgmType": "SAME" })");
    Write("Question", R"("SSController": { "BgmType": "CUSTOM", "BgmName": "march" })");
    Stack().Screen("Hall");
    for (const char* popup : {"Gift", "Question", "Third"}) Stack().PopUp(popup);
    Told();
    EXPECT_EQ(std::exchange(heard, ""), "waltz waltz - - ");
    Stack().CloseAllPopupok();
    EXPECT_EQ(std::exchange(heard, ""), "march waltz waltz ");
    Stack().SetGlobalBgm("anthem");
    Stack().PopUp("Gift");
    Stack().Close();
    Told();
    EXPECT_EQ(heard, "anthem ");
}

TEST_F(SceneStack, ForgetsOnlyWhatIsNotInUse) {
    Stack().Screen("Other");
    Stack().AddScreen("Added");
    Stack().Screen("Home");
    Stack().PopUp("Gift");
    Stack().PreLoadScene("Question");
    Stack().PreLoadScene("Third");
    Told();
    Stack().DestroyInactiveScenes({"Third"});
    std::string kept;
    for (const char* name : {"Other", "Added", "Home", "Gift", "Question", "Third"}) {
        if (Stack().GetRoot(name)) kept += std::string(name) + " ";
    }
    EXPECT_EQ(kept, "Home Gift Third ");
    Stack().Reset("anew");
    EXPECT_EQ(Told(), "Gift.Blur Gift.Hide Home.Focus Home.Set(anew) Home.Focus Home.Show Home.Enable ");
}

TEST_F(SceneStack, SlidesComeFromTheirSideInRealTime) {
    const std::pair<const char*, engine::Vec2> cases[] = {
        {R"("SSuGUIHorizontalSlideAnimation": {})", {540, 0}},
        {R"("SSuGUIVerticalSlideAnimation": {})", {0, -1170}},
        {R"("SSuGUIVerticalSlideAnimation": { "m_Direction": "FROM_TOP" })", {0, 1170}}};
    Stack().Screen("Home");
    Told();
    engine::TheClock().scale = 0;
    for (const auto& [motion, halfWay] : cases) {
        Write("Sheet", R"("SSController": { "IsCache": false }, "children": [ { "name": "Panel", "RectBox": {}, )" +
                           std::string(motion) + " } ]");
        Stack().PopUp("Sheet");
        Frames(2);  // loaded, then played
        Frames(1, 0.125);
        const engine::RectBox& panel = engine::RectBox::Need(*Stack().GetRoot("Sheet")->Find("Panel"));
        EXPECT_LT(glm::distance(panel.AnchoredPosition(), halfWay), 1) << motion;
        EXPECT_TRUE(Stack().M_IsBusy());
        Told();
        EXPECT_EQ(panel.AnchoredPosition(), engine::Vec2(0));
        Stack().Close();
        Told();
    }
}
