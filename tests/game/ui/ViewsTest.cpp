// Views: what each is told, popups one after the other, and requests that are turned down.
#include <fstream>
#include <thread>

#include "../TestRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/views/SVManager.h"
#include "game/ui/views/SVTween.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

using namespace game;

namespace {

std::string told;

class ToldView : public SVView {
public:
    void OnSet(const engine::Any& given) override { Tell("Set" + std::to_string(given.Or(0))); }
    void Init() override { Tell("Init"); }
    void OnEnableFS() override { Tell("Enable"); }
    void OnAfterShow() override { Tell("Shown"); }
    void OnAfterHide() override { Tell("Hidden"); }
    DESCRIBED(ToldView)

private:
    void Tell(const std::string& what) const { told += Owner().name + "." + what + " "; }
};
const bool registered = engine::RegisterType<ToldView>();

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
        for (int i = 0; i < 40; ++i) {  // files are read beside the frames
            Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return std::exchange(told, "");
    }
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
    Root().LoadPopup(PopupID::QuestInfo, 0, true, 5);
    Root().LoadPopup(PopupID::GiftPopUp, 0, true, 5);
    const auto twice = Root().LoadPopup(PopupID::GiftPopUp, 0, true, 5);
    EXPECT_EQ(low.Result(), PopupAnswer::Queued);
    EXPECT_EQ(twice.Result(), PopupAnswer::Refused);
    Told();
    for (const char* next : {"QuestInfo", "GiftPopUp", "ShopPopup", ""}) {
        SVView& closing = *Root().top;  // the first one is destroyed when it has gone
        closing.OnClose();
        closing.OnClose();  // a double tap closes only this one
        Told();
        EXPECT_EQ(Root().CurrentPopup(), next);
    }
}

TEST_F(Views, AnswersWhatCannotBeShown) {
    const auto missing = Root().LoadPopup(PopupID::TutorialPopup);  // there is no such template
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
