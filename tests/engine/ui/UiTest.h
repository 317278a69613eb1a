/*
 * Gives each test a canvas to build on and a finger to touch it with. Places are counted from the
 * canvas's middle and turned into world positions before they are reported. Every finger step runs
 * one frame of a sixtieth of a second, so its effect can be checked right after the call. The run
 * is ended with the fixture.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {

// A run with a canvas over all of a phone's screen, on which one unit is one pixel.
struct UiTest : testing::Test {
    UiTest() {
        TheWorld();
        canvas = &Create("Canvas").Add<Canvas>();
    }
    ~UiTest() override { PerRunBase::EndRun(); }

    static void Frame() { TheFrameLoop().Run(1 / 60.0); }
    static void Frames(int count) {
        while (count-- > 0) Frame();
    }
    // Without a parent the box hangs below the canvas itself.
    Entity& Box(Vec2 position, Vec2 size, Entity* parent = nullptr, std::string name = "box") {
        Entity& e = Create(std::move(name), parent ? parent : &canvas->Owner());
        RectBox& box = e.Add<RectBox>();
        box.SetAnchoredPosition(position);
        box.SetSizeDelta(size);
        return e;
    }
    Entity& Plate(Vec2 position, Vec2 size, Entity* parent = nullptr, std::string name = "plate") {
        Entity& e = Box(position, size, parent, std::move(name));
        // The image makes it something drawn, which is what the tests put under the finger.
        e.Add<Image>();
        return e;
    }
    // Fingers, at places on the canvas from its middle.
    Vec2 At(Vec2 place) const { return Vec2(canvas->Owner().ToWorld({place, 0})); }
    // Down, move and up share this one source, so they belong to the same finger.
    static constexpr FingerSource kFinger{FingerSource::Is::Script, 1};
    void Down(Vec2 place) {
        TheInput().ReportDown(kFinger, At(place));
        Frame();
    }
    void Move(Vec2 place) {
        TheInput().ReportMove(kFinger, At(place));
        Frame();
    }
    void Up() {
        TheInput().ReportUp(kFinger);
        Frame();
    }
    // Press and release fall into two frames, so a tap moves time on by both.
    void Tap(Vec2 place) {
        Down(place);
        Up();
    }
    Canvas* canvas;
};

}  // namespace engine
