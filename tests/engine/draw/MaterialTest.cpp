#include <filesystem>
#include <fstream>

#include "DrawTest.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/draw/material/Material.h"
#include "engine/host/Memory.h"
#include "engine/scene/Assets.h"

namespace engine {
namespace {

const Color kWhite;

// Paints in the colour `_Paint`, to the right of `_Edge` in that of the texture `_Other`; turned round when INVERTED.
struct MaterialTest : DrawTest {
    MaterialTest() {
        const std::string folder = testing::TempDir() + "materials";
        std::filesystem::create_directories(folder + "/shaders/Custom");
        std::ofstream(folder + "/shaders/Custom/Paint.frag") << R"(
            uniform vec4 _Paint;  // = 1 0 0 1
            uniform float _Edge;  // = 2
            uniform int _Count;
            uniform sampler2D _Other;
            in vec2 place;
            in vec3 spot;
            out vec4 light;
            void main() {
                light = spot.x > _Edge ? texture(_Other, place) : _Paint;
            #ifdef INVERTED
                light.rgb = vec3(1.0) - light.rgb;
            #endif
            })";
        std::ofstream(folder + "/shaders/Custom/Moving.frag")
            << "uniform float time; out vec4 light; void main() { light = vec4(fract(time)); }";
        std::ofstream(folder + "/shaders/Custom/Bad.frag") << "void main() { nonsense }";
        std::ofstream(folder + "/glow.json") << R"({ "Material": { "shader": "Custom/Paint",
            "colors": { "_Paint": "#0000FF" }, "numbers": { "_Edge": 5 }, "keywords": ["INVERTED"] } })";
        TheAssets().AddFolder(folder);
    }
    SpriteRenderer& left = Show(Plain(kWhite), {-2, 0, 0});
    SpriteRenderer& right = Show(Plain(kWhite), {2, 0, 0});
    std::string Both() { return At(-2, 0) + " " + At(2, 0); }
};

// Whose folder is left has its shaders the next time, too.
TEST_F(MaterialTest, AShaderOutlastsTheReleaseOfItsFolder) {
    left.material = Material::Make("Custom/Paint");
    EXPECT_EQ(Both(), "#FF0000 #FFFFFF");
    left.material->Destroy();
    TheAssets().ReleaseFolder("Custom");
    TheFrameLoop().Run(0.02);
    right.material = Material::Make("Custom/Paint");
    EXPECT_EQ(Both(), "#FFFFFF #FF0000");
}

TEST_F(MaterialTest, SharedOwnAndValuesDifferVisibly) {
    Material& shared = Material::Make("Custom/Paint");
    left.material = right.material = shared;
    EXPECT_EQ(Both(), "#FF0000 #FF0000") << "a property begins with what its shader says";
    shared.Set("_Paint", kGreen);
    EXPECT_EQ(Both(), "#00FF00 #00FF00");
    left.values.Set("_Paint", kBlue);
    EXPECT_EQ(Both(), "#0000FF #00FF00") << "values of a renderer are its own";
    left.OwnMaterial().Set("_Paint", kRed);
    left.values.Clear();
    EXPECT_EQ(Both(), "#FF0000 #00FF00") << "so is a copy";
    EXPECT_EQ(shared.GetColor("_Paint"), kGreen);
    shared.Enable("INVERTED");
    EXPECT_EQ(Both(), "#FF0000 #FF00FF");

    auto& copy = *Copy(left.Owner()).Get<SpriteRenderer>();
    copy.Owner().SetPosition({-2, 0, 0});
    copy.OwnMaterial().Set("_Paint", kBlue);
    EXPECT_EQ(At(-2, 0), "#0000FF");
    EXPECT_EQ(left.OwnMaterial().GetColor("_Paint"), kRed) << "a copied object has its own from then on";
    Destroy(copy.Owner());
    const Ref<Material> own = left.material;
    Destroy(left.Owner());
    TheFrameLoop().Run(0.01);
    EXPECT_FALSE(own) << "a renderer's copy goes with it";
    shared.Destroy();
    EXPECT_EQ(At(2, 0), "#FFFFFF");
}

TEST_F(MaterialTest, ShadersSeeTheObjectAndOtherTextures) {
    Material& material = left.OwnMaterial();
    material.SetShader("Custom/Paint");
    material.Set("_Edge", 0);
    material.Set("_Other", &Plain(kBlue));
    left.Owner().SetLocalScale({4, 4, 0});
    EXPECT_EQ(At(-3, 0) + At(-1, 0), "#FF0000#0000FF");
    left.Owner().SetLocalAngles({0, 0, 180});
    EXPECT_EQ(At(-3, 0) + At(-1, 0), "#0000FF#FF0000") << "the edge turns with the object";
}

TEST_F(MaterialTest, PicturesLookTheSameOnTheirPageByThemselvesAndInASmallWindow) {
    Pixels pixels(20, 20);  // red and green above, blue below
    for (int y = 0; y < 20; ++y) {
        for (int x = 0; x < 20; ++x) {
            const Tint c(y >= 10 ? kBlue : x < 10 ? kRed : kGreen);
            std::memcpy(pixels.At(x, y), &c, 4);
        }
    }
    left.sprite = right.sprite = Sprite::Make(Texture::Make(std::move(pixels)), {.pixelsPerUnit = 10});
    right.material = Material::Make("Custom/Paint");
    right.material->Set("_Edge", -100);
    right.material->Set("_Other", right.sprite->GetTexture());
    for (const float scale : {1.0f, 0.5f, 0.8f}) {
        TheGpu().Places().ShowAt(scale);
        for (const float x : {-2.0f, 2.0f}) {
            EXPECT_EQ(At(x - 0.5f, 0.5f) + At(x + 0.5f, 0.5f) + At(x, -0.5f), "#FF0000#00FF00#0000FF")
                << x << " at " << scale;
        }
    }
}

TEST_F(MaterialTest, ALargePictureIsSeenInThePlaceOfOneThatIsGone) {
    TexturePlaces& places = TheGpu().Places();
    const Texture& gone = Texture::Make(Pixels(4, 4));
    places.WholeOf(gone);
    places.Forget(gone);
    Pixels pixels(1200, 400);  // too wide for a page
    for (std::size_t i = 0; i < pixels.rgba.size(); i += 4) pixels.rgba[i + 1] = pixels.rgba[i + 3] = 255;
    Texture& picture = Texture::Make(std::move(pixels));
    places.WholeOf(picture);
    left.sprite = Sprite::Make(picture, {.pixelsPerUnit = 400});
    EXPECT_EQ(At(-2, 0), "#00FF00");
}

TEST_F(MaterialTest, PicturesThatAreLeftOnTwoPagesMoveToOne) {
    TexturePlaces& places = TheGpu().Places();
    std::vector<Texture*> pictures;  // six fill a page
    for (int i = 0; i < 12; ++i) places.Of(*pictures.emplace_back(&Plain(i == 6 ? kGreen : kRed, 1000, 550)));
    for (const int i : {1, 2, 3, 4, 5, 7, 8, 9, 10, 11}) places.Forget(*pictures[static_cast<std::size_t>(i)]);
    const std::size_t before = places.Count().pages;
    places.DropEmptyPages();
    EXPECT_EQ(places.Count().pages, before - 1);
    left.sprite = Sprite::Make(*pictures[0], {.pixelsPerUnit = 500});
    right.sprite = Sprite::Make(*pictures[6], {.pixelsPerUnit = 500});
    EXPECT_EQ(At(-2, 0) + At(2, 0), "#FF0000#00FF00");
}

TEST_F(MaterialTest, AFrameIsDrawnOnlyWhenAMaterialChangesOrMovesByItself) {
    const auto draws = [] {
        for (int i = 0; i < 3; ++i) TheFrameLoop().Run(0.02);
        return TheDrawing().HasDrawn();
    };
    Material& material = Material::Make("Custom/Paint");
    left.material = material;
    EXPECT_FALSE(draws());
    material.Set("_Paint", kBlue);
    TheFrameLoop().Run(0.02);
    EXPECT_TRUE(TheDrawing().HasDrawn());
    EXPECT_FALSE(draws());
    left.values.Set("_Edge", -100);
    TheFrameLoop().Run(0.02);
    EXPECT_TRUE(TheDrawing().HasDrawn());
    EXPECT_FALSE(draws());
    material.SetShader("Custom/Moving");
    EXPECT_TRUE(draws());
}

TEST_F(MaterialTest, WhatWasNotShownForAWhileIsDrawnAsBefore) {
    left.material = right.material = Material::Make("Custom/Paint");
    right.OwnMaterial().Enable("INVERTED");
    EXPECT_EQ(Both(), "#FF0000 #00FFFF");
    right.Owner().SetActive(false);
    for (int i = 0; i < 3; ++i) TheFrameLoop().Run(1);
    ForgetOtherScreens();
    for (int i = 0; i < 3; ++i) TheFrameLoop().Run(0.02);
    right.Owner().SetActive(true);
    EXPECT_EQ(Both(), "#FF0000 #00FFFF");
}

TEST_F(MaterialTest, PicturesScrollWhereTheyRepeat) {
    Pixels pixels(10, 10);
    for (int y = 0; y < 10; ++y) {
        for (int x = 0; x < 10; ++x) {
            const Tint c(x < 5 ? kRed : kGreen);
            std::memcpy(pixels.At(x, y), &c, 4);
        }
    }
    Texture& texture = Texture::Make(std::move(pixels));
    texture.SetRepeats(true);
    left.sprite = Sprite::Make(texture, {.pixelsPerUnit = 5});
    Material& material = left.OwnMaterial();
    EXPECT_EQ(At(-2.5f, 0) + At(-1.5f, 0), "#FF0000#00FF00");
    material.pictureOffset = {7.5f, 0};
    EXPECT_EQ(At(-2.5f, 0) + At(-1.5f, 0), "#00FF00#FF0000");
}

TEST_F(MaterialTest, FaultsAreToldOnce) {
    LogCapture log;
    for (int i = 0; i < 3; ++i) {
        Material& bad = Material::Make("Custom/Bad");
        left.material = bad;
        right.material = Material::Make("Custom/Missing");
        right.material->Set("_Paint", kRed);
        EXPECT_EQ(Both(), "#FFFFFF #FFFFFF") << "what cannot be painted with is plain";
        Material::Make("Custom/Paint").Set("_Nowhere", 1);
        EXPECT_FALSE(Material::Make("Custom/Paint").Has("_Nowhere"));
    }
    const auto count = [&log](std::string_view part) {
        return std::count_if(log.lines.begin(), log.lines.end(),
                             [part](const LogLine& l) { return l.text.find(part) != l.text.npos; });
    };
    EXPECT_EQ(count("there is no shader Custom/Missing"), 1);
    EXPECT_EQ(count("Custom/Bad.frag: "), 1);
    EXPECT_EQ(count("_Nowhere"), 1);
}

TEST_F(MaterialTest, MaterialsComeFromData) {
    left.material = TheAssets().Load<Material>("glow").Get();
    EXPECT_EQ(At(-2, 0), "#FFFF00");
    EXPECT_EQ(left.material->Number("_Edge"), 5);
}

TEST_F(MaterialTest, LightIsAddedAndMultiplied) {
    left.Owner().SetPosition({0, 0, 0});
    left.color = {0.4f, 0.4f, 0, 1};
    right.Owner().SetPosition({0, 0, 0});
    right.color = {1, 0, 0.4f, 0.5f};
    EXPECT_EQ(At(0, 0), "#B33333");
    right.blend = Blend::Add;
    EXPECT_EQ(At(0, 0), "#E66633");
    right.color = {1, 0, 1, 1};
    right.blend = Blend::Multiply;
    EXPECT_EQ(At(0, 0), "#660000");
}

TEST_F(MaterialTest, MasksShowAndHide) {
    left.sprite = Sprite::Make(Plain(kWhite, 80, 20), {.pixelsPerUnit = 10});  // from -6 to 2
    right.Owner().SetActive(false);
    Entity& hole = Create("mask");
    hole.SetPosition({-2, 0, 0});
    auto& mask = hole.Add<SpriteMask>();
    mask.sprite = Sprite::Make(Plain(kWhite), {.pixelsPerUnit = 10});
    const auto seen = [&] { return At(-4, 0) + At(-2, 0); };
    EXPECT_EQ(seen(), "#FFFFFF#FFFFFF");
    left.maskUse = MaskUse::Inside;
    EXPECT_EQ(seen(), "#000000#FFFFFF");
    left.maskUse = MaskUse::Outside;
    EXPECT_EQ(seen(), "#FFFFFF#000000");
    mask.sprite = Sprite::Make(Plain({1, 1, 1, 0.1f}), {.pixelsPerUnit = 10});
    EXPECT_EQ(seen(), "#FFFFFF#FFFFFF") << "too faint for a mask";
    hole.SetActive(false);
    left.maskUse = MaskUse::Inside;
    EXPECT_EQ(seen(), "#000000#000000");
}

TEST_F(MaterialTest, MeshesAndLinesShowTheirColours) {
    left.Owner().SetActive(false);
    right.Owner().SetActive(false);
    Mesh& mesh = Mesh::Make();
    mesh.vertices = {{0, 0, 0}, {4, 0, 0}, {4, 4, 0}, {0, 4, 0}};
    mesh.colors = {kRed, kRed, kRed, kRed};
    mesh.uv = {{0, 0}, {1, 0}};
    mesh.triangles = {0, 1, 2, 0, 2, 99, 1};  // one index too large, one too many
    auto& shown = Create("mesh").Add<MeshRenderer>();
    shown.mesh = mesh;
    EXPECT_EQ(At(3, 1) + At(-1, 1), "#FF0000#000000");
    EXPECT_EQ(shown.WorldBounds().center, Vec3(2, 2, 0));
    shown.material = Material::Make("shape");
    shown.material->picture = Plain(kBlue);
    mesh.colors.clear();
    EXPECT_EQ(At(3, 1), "#0000FF");
    mesh.Destroy();
    EXPECT_EQ(At(3, 1), "#000000");

    Entity& e = Create("line");
    e.SetPosition({0, -3, 0});
    auto& line = e.Add<LineRenderer>();
    line.points = {{-4, 0, 0}, {0, 0, 0}, {0, 0, 0}, {0, 2, 0}};
    line.startWidth = line.endWidth = 1;
    line.startColor = line.endColor = kGreen;
    EXPECT_EQ(At(-3, -3.4f) + At(0.4f, -1.5f) + At(0.4f, -3.4f) + At(-1, -2), "#00FF00#00FF00#00FF00#000000");
    EXPECT_NEAR(line.WorldBounds().Max().x, 0.5f, 0.01f);
}

}  // namespace
}  // namespace engine
