#pragma once
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"

namespace engine {

inline const Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

// A run with a context but no window, a small screen and a camera on it: 100 by 100 pixels, 10 by 10 units.
struct DrawTest : testing::Test {
    DrawTest() {
        TheWorld();
        TheScreen().width = TheScreen().height = 100;
        TheScreen().shown = {0, 0, 100, 100};
        static SDL_Window* const window = Open();
        if (window) TheGpu().Start();
        camera = &Create("camera").Add<Camera>();
        camera->Owner().tag = "MainCamera";
        camera->Owner().SetPosition({0, 0, -10});
    }
    ~DrawTest() override {
        TheGpu().Stop();
        PerRunBase::EndRun();
    }
    void SetUp() override { ASSERT_TRUE(TheGpu().Ready()) << SDL_GetError(); }

    static SDL_Window* Open() {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_Init(SDL_INIT_VIDEO) != 0) return nullptr;
        Gpu::AskForContext();
        SDL_Window* window = SDL_CreateWindow("tests", 0, 0, 100, 100, SDL_WINDOW_OPENGL);
        return window && SDL_GL_CreateContext(window) ? window : nullptr;
    }

    static Texture& Plain(Color color, int width = 10, int height = 10) {
        Pixels pixels(width, height);
        const Tint tint(color);
        for (std::size_t i = 0; i < pixels.rgba.size(); i += 4) std::memcpy(&pixels.rgba[i], &tint, 4);
        return Texture::Make(std::move(pixels));
    }
    static SpriteRenderer& Show(Texture& texture, Vec3 at = Vec3(0)) {
        Entity& e = Create("sprite");
        e.SetPosition(at);
        auto& renderer = e.Add<SpriteRenderer>();
        renderer.sprite = Sprite::Make(texture, {.pixelsPerUnit = 10});
        return renderer;
    }
    // The colour at a place in the world, as "#RRGGBB".
    std::string At(float x, float y) {
        const auto pixels = TheDrawing().Capture();
        if (!pixels) return "nothing";
        const Vec3 at = camera->WorldToScreen({x, y, 0});
        const std::uint8_t* p = pixels->At(static_cast<int>(at.x), pixels->height - 1 - static_cast<int>(at.y));
        return Color{static_cast<float>(p[0]) / 255, static_cast<float>(p[1]) / 255, static_cast<float>(p[2]) / 255, 1}
            .ToHex();
    }
    Camera* camera;
};

}  // namespace engine
