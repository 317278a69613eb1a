#include "engine/scene/Template.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "../../Await.h"
#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/scene/Assets.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

enum class TileKind { Short = 1, Long = 5, Bomb = 100 };
DESCRIBED_ENUM(TileKind, Short, Long, Bomb)

struct Speaks {  // an interface
    virtual ~Speaks() = default;
    virtual std::string Say() const = 0;
};
class Sign : public Component, public Speaks {
public:
    std::string text;
    void Show(const std::string& t) { text = t; }
    std::string Say() const override { return text; }
    DESCRIBED(Sign, text, Show)
};
class Theme : public Asset {
public:
    static inline std::string log;
    int level = 0;
    Ref<Theme> next;
    void OnEnabled() override { log += "on" + std::to_string(level); }
    void OnDisabled() override { log += "off" + std::to_string(level); }
    DESCRIBED(Theme, level, next)
};
class Menu;
class Handle : public Component {
public:
    Event<> clicked;
    Event<float> slid;
    Event<TileKind, int> chosen;
    DESCRIBED(Handle, clicked, slid, chosen)
};
class Lever : public Handle {
public:
    Ref<Sign> label;
    Ref<Speaks> voice;
    Ref<Menu> menu;
    Ref<Entity> row;
    Ref<Sign> rowTitle;
    Ref<Theme> theme;
    std::vector<Ref<Entity>> others;
    Ref<Object> anything;
    DESCRIBED(Lever, anything, label, voice, menu, row, rowTitle, theme, others)
};
class Menu : public Component {
public:
    int opened = 0;
    float volume = 0;
    TileKind kind{};
    std::string said;
    void Open() { ++opened; }
    void Choose(TileKind k, int n) {
        kind = k;
        opened += n;
    }
    void SetVolume(float v) { volume = v; }
    void Talk(const std::string& text, bool loud) { said = loud ? text + "!" : text; }
    DESCRIBED(Menu, kind, volume, Open, Choose, SetVolume, Talk)
};
class BigMenu : public Menu {
    DESCRIBED(BigMenu)
};
}  // namespace

// A deeper namespace may use names that are taken further out.
namespace engine::insects {
class Sign : public Component {
public:
    int wings = 0;
    void Flap() { ++wings; }
    Event<> landed;
    DESCRIBED(Sign, wings, Flap, landed)
};
}  // namespace engine::insects

namespace {

AT_LOAD(RegisterType<engine::insects::Sign>() && RegisterType<Sign>() && RegisterType<Theme>() &&
        RegisterType<Handle>() && RegisterType<Lever>() && RegisterType<Menu>() && RegisterType<BigMenu>());

struct TemplateTest : testing::Test {
    TemplateTest() {
        Theme::log.clear();
        std::filesystem::remove_all(folder);
    }
    ~TemplateTest() override {
        PerRunBase::EndRun();
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& file, const std::string& text) {
        const std::filesystem::path path = folder + "/" + file;
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }
    Template& Load(std::string_view name) {
        TheAssets().AddFolder(folder);
        const Ref<Template> found = TheAssets().Load<Template>(name);
        if (!found) throw std::runtime_error(log.lines.empty() ? "not loaded" : log.lines.back().text);
        return *found;
    }
    void Frame() { TheFrameLoop().Run(0.01); }
    const std::string folder =
        (std::filesystem::temp_directory_path() / ("resources-" + std::to_string(::getpid()))).string();
    LogCapture log;
};

TEST_F(TemplateTest, ADeeperNamespaceTakesNoNameAway) {
    Write("templates/Post.json", R"json({
        "Sign": { "text": "North" }, "insects::Sign": { "wings": 4, "landed": ["insects::Sign.Flap", ".:insects::Sign.Flap"] }
    })json");
    Entity& post = Copy(Load("templates/post"));
    EXPECT_EQ(post.Get<Sign>()->text, "North");
    post.Get<engine::insects::Sign>()->landed();
    EXPECT_EQ(post.Get<engine::insects::Sign>()->wings, 6);
}

TEST_F(TemplateTest, ReferencesAndBindingsPointIntoEachCopy) {
    Write("templates/Panel.json", R"json({
        "name": "Panel", "position": [1, 2], "BigMenu": { "kind": "Long" },
        "children": [
            { "name": "Play",
              "Lever": { "label": "Text", "voice": "Text", "menu": "..", "others": ["..", "../Stop"],
                          "clicked": ["..:Menu.Open", "..:Menu.Choose(Bomb, 3)", "Text:Sign.Show('a, b')",
                                      "..:Menu.Talk(hi, true)", "../Stop:Entity.SetActive(true)"],
                          "slid": "..:BigMenu.SetVolume", "chosen": "..:Menu.Choose" },
              "children": [ { "name": "Text", "Sign": { "text": "Play" } } ] },
            { "name": "Stop", "active": false, "Lever": {}, "Lever#2": { "enabled": false } } ]
    })json");
    Template& panel = Load("templates/panel");
    Entity& copy = Copy(panel);
    EXPECT_EQ(copy.LocalPosition(), Vec3(1, 2, 0));
    auto* button = copy.Find("Play")->Get<Lever>();
    auto* menu = copy.Get<Menu>();
    EXPECT_EQ(button->label, copy.Find("Play/Text")->Get<Sign>());
    EXPECT_EQ(button->voice->Say(), "Play");
    EXPECT_EQ(button->menu, menu);
    EXPECT_EQ(button->others[1], copy.Find("Stop"));
    EXPECT_EQ(copy.Find("Stop")->GetAll<Lever>().size(), 2u);
    button->clicked();
    button->slid(0.5f);
    EXPECT_EQ(menu->opened, 4);
    EXPECT_EQ(menu->kind, TileKind::Bomb);
    EXPECT_EQ(menu->volume, 0.5f);
    button->chosen(TileKind::Long, 1);
    EXPECT_EQ(menu->kind, TileKind::Long);
    EXPECT_EQ(menu->said, "hi!");
    EXPECT_EQ(button->label->text, "a, b");
    EXPECT_TRUE(copy.Find("Stop")->Active());
    EXPECT_EQ(panel.Root().Get<Menu>()->opened, 0);
    EXPECT_EQ(panel.Root().Find("Play/Text")->Get<Sign>()->text, "Play");
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(TemplateTest, NestedTemplatesAreOverridden) {
    Write("templates/Row.json", R"json({ "name": "Row", "Sign": { "text": "row" },
        "children": [ { "name": "Title", "Sign": { "text": "title" } }, { "name": "Old" } ] })json");
    Write("templates/List.json", R"json({ "name": "List",
        "Lever": { "row": "@templates/Row", "rowTitle": "@templates/Row" },
        "children": [ { "template": "templates/Row", "name": "First", "Sign": { "text": "first" },
                        "overrides": { "Title": { "active": false, "Sign": null, "Menu": {} }, "Old": null },
                        "children": [ { "name": "New" } ] } ] })json");
    Template& list = Load("templates/List");
    Entity& first = *Copy(list).Find("First");
    EXPECT_EQ(first.Get<Sign>()->text, "first");
    EXPECT_FALSE(first.Find("Title")->Active());
    EXPECT_FALSE(first.Find("Title")->Get<Sign>());
    EXPECT_TRUE(first.Find("Title")->Get<Menu>());
    EXPECT_FALSE(first.Find("Old"));
    EXPECT_TRUE(first.Find("New"));
    const Template& row = Load("TEMPLATES/row");
    auto* button = Copy(list).Get<Lever>();
    EXPECT_EQ(button->row, &row.Root()) << "other templates are shared, not copied";
    EXPECT_EQ(button->rowTitle->text, "row");
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(TemplateTest, EveryFaultIsNamedWithItsPlaceAndTheRestStands) {
    Write("templates/Bad.json", R"json({ "name": "Bad", "colour": 1, "Buton": {},
        "Lever": { "label": "Nowhere", "menu": ".", "clicked": ["Nobody:Menu.Open", ".:Menu.Open"], "size": 1 },
        "Menu": { "kind": "Square", "volume": "loud" },
        "children": [ { "name": "Child", "Lever": { "clicked": ["..:Menu.Fly", "..:Menu.Choose(1)"] } } ] })json");
    Template& bad = Load("templates/Bad");
    EXPECT_EQ(bad.Root().Get<Lever>()->menu, bad.Root().Get<Menu>());
    for (const char* fault :
         {"templates/Bad.json:/colour: objects have no such property", "Bad.json:/Buton: no such component",
          "Bad.json:/Lever/label: no object at Nowhere", "Bad.json:/Lever/clicked: no object at Nobody",
          "Bad.json:/Lever/size", "Bad.json:/Menu/kind", "Bad.json:/Menu/volume",
          "/children/0/Lever/clicked: Menu has no operation Fly", "Menu.Choose takes 2 arguments"}) {
        EXPECT_TRUE(log.Has(fault)) << fault;
    }
    Write("templates/Broken.json", "{ \"name\": ");
    Write("templates/Loop.json", R"json({ "children": [ { "template": "templates/Loop" } ] })json");
    EXPECT_THROW(Load("templates/Broken"), std::runtime_error);
    EXPECT_TRUE(log.Has("templates/Broken.json"));
    Load("templates/Loop");
    EXPECT_TRUE(log.Has("contains itself"));
    EXPECT_FALSE(TheAssets().Load<Template>("templates/None"));
}

TEST_F(TemplateTest, AssetsLiveAsLongAsTheyAreUsed) {
    Write("themes/Dusk.json", R"json({ "Theme": { "level": 1, "next": "themes/Dawn" } })json");
    Write("themes/Dawn.json", R"json({ "Theme": { "level": 2 } })json");
    Write("templates/Themed.json",
          R"json({ "Lever": { "theme": "themes/dusk", "anything": "Theme:themes/dusk" }, "children": [ {} ] })json");
    Template& themed = Load("templates/Themed");
    EXPECT_EQ(Theme::log, "on2on1");
    const Ref<Template> wasThere = themed;
    Entity& copy = Copy(themed);
    const Ref<Theme> dusk = copy.Get<Lever>()->theme;
    EXPECT_EQ(dusk, TheAssets().Load<Theme>("themes/Dusk"));
    EXPECT_EQ(dusk.Get(), copy.Get<Lever>()->anything.Get());
    dusk->level = 5;
    TheAssets().Release(*dusk);
    TheAssets().Release(themed);
    Frame();
    EXPECT_FALSE(wasThere);
    EXPECT_TRUE(dusk) << "the copy needs it";
    const Ref<Entity> part = Copy(copy.Child(0)), moved = copy.Child(0);
    moved->SetParent(nullptr);
    Destroy(copy);
    Frame();
    Frame();
    EXPECT_TRUE(dusk) << "so may a part of it";
    Destroy(*part);
    Frame();
    Frame();
    EXPECT_TRUE(dusk) << "and what has left it";
    EXPECT_EQ(TheAssets().Load<Theme>("themes/Dusk")->level, 5) << "one object, changes included";
    TheAssets().Release(*dusk);
    Destroy(*moved);
    Frame();
    Frame();
    EXPECT_FALSE(dusk);
    EXPECT_EQ(Theme::log, "on2on1off5off2");
    const Ref<Theme> anew = TheAssets().Load<Theme>("themes/Dusk");
    EXPECT_EQ(anew->level, 1) << "read anew";
    TheAssets().ReleaseFolder("theme");
    Frame();
    EXPECT_TRUE(anew);
    TheAssets().ReleaseFolder("themes");
    Frame();
    EXPECT_FALSE(anew);
}

TEST_F(TemplateTest, AddressesAndLabelsLeadToAssetsAlsoOverFrames) {
    Write("themes/Dusk.json", R"json({ "Theme": { "level": 1 } })json");
    Write("themes/Dawn.json", R"json({ "Theme": { "level": 2 } })json");
    Write("addresses.json", R"json({ "addresses": { "Main Theme": "themes/Dusk", "SO/": "themes/" },
                                 "labels": { "all": ["themes/Dusk", "themes/Dawn"] } })json");
    TheAssets().AddFolder(folder);
    EXPECT_EQ(TheAssets().Load<Theme>("main theme")->level, 1);
    EXPECT_EQ(TheAssets().Load<Theme>("so/Dawn")->level, 2);
    EXPECT_EQ(TheAssets().LoadAll<Theme>("all").size(), 2u);
    const auto later = TheAssets().LoadLater<Asset>("themes/dawn");
    EXPECT_FALSE(later.Done());
    ASSERT_TRUE(Await([&] { return later.Done(); }, [this] { Frame(); }));
    EXPECT_EQ(later.Result(), TheAssets().Load<Theme>("themes/dawn"));
}

}  // namespace
