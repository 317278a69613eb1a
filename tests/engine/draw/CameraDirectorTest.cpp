#include "engine/draw/CameraDirector.h"

#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/CameraRig.h"
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"

namespace engine {
namespace {

struct CameraDirectorTest : testing::Test {
    ~CameraDirectorTest() override { PerRunBase::EndRun(); }
    static void Run(double seconds) {
        for (int i = 0; i < static_cast<int>(std::round(seconds * 100)); ++i) TheFrameLoop().Run(0.01);
    }
    float X() const { return eye.Position().x; }
    Entity& hero = Create("hero");
    CameraRig& near = Create("near").Add<CameraRig>();
    Entity& eye = Create("eye");
    Camera& camera = eye.Add<Camera>();
};

TEST_F(CameraDirectorTest, FollowsCutsAndBlends) {
    near.follow = hero;
    near.offset = {1, 0, 0};
    CameraDirector& director = eye.Add<CameraDirector>();
    director.blend = 1;
    Run(0.01);
    EXPECT_EQ(X(), 1);
    near.damping = {0.2f, 0, 0};
    hero.SetPosition({10, 5, 0});
    Run(0.1);
    EXPECT_GT(X(), 1);
    EXPECT_LT(X(), 8);
    EXPECT_EQ(eye.Position().y, 5);
    Run(3);
    EXPECT_NEAR(X(), 11, 0.01);

    Entity& far = Create("far");
    far.SetPosition({21, 5, 0});
    CameraRig& other = far.Add<CameraRig>();
    other.priority = 20;
    other.size = 9;
    Run(0.5);
    EXPECT_NEAR(X(), 16, 0.3);
    EXPECT_NEAR(camera.orthographicSize, 7, 0.1);
    Run(0.6);
    EXPECT_FALSE(director.Blending());
    EXPECT_EQ(X(), 21);
    far.SetActive(false);
    director.Cut();
    Run(0.01);
    EXPECT_NEAR(X(), 11, 0.01);
    EXPECT_EQ(camera.orthographicSize, 5);
}

TEST_F(CameraDirectorTest, AShakeFadesAndLeavesTheCameraWhereItWas) {
    CameraDirector& director = eye.Add<CameraDirector>();
    director.Shake({1, 0, 0}, 0.5f);
    director.Shake({0.1f, 0, 0}, 5);  // weaker: does not end the other
    float most = 0;
    for (int i = 0; i < 20; ++i) {
        Run(0.01);
        most = std::max(most, std::abs(X()));
    }
    EXPECT_GT(most, 0.5f);
    EXPECT_LE(most, 1);
    Run(0.4);
    EXPECT_EQ(X(), 0);
}

}  // namespace
}  // namespace engine
