#pragma once
#include "PlayCourse.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"

namespace game {

// The same game, for tests that switch its features and press its buttons.
struct PlayScene : PlayCourse {
    static void Do(const std::string& command, const std::vector<std::string>& words = {}) {  // as play scripts do
        engine::FindScriptCommand(command)(words);
    }
    template <class T>
    static T& The() {
        return *engine::Ref<T>(engine::TheWorld().FindAny<T>(engine::Inactive::Include));
    }
    static GamePlayCore& Core() { return GamePlayCore::Instance(); }
    static bool Sees(std::string_view name) { return engine::TheWorld().Find(name) != nullptr; }
    static void Press(std::string_view name) {
        engine::Entity* first = engine::TheWorld().Find(name);
        if (first && first->Get<engine::Button>()) return first->Get<engine::Button>()->Click();
        for (engine::Button* button : engine::TheWorld().FindAll<engine::Button>()) {  // the name is not only its own
            if (button->Owner().name == name) return button->Click();
        }
        FAIL() << "there is no button " << name;
    }
    void Prepare() {
        Open();
        ASSERT_TRUE(Until(&Ready));
        Frames();
    }
    void Tap(const engine::Entity& onField) {  // with a finger, which whatever lies above it would take
        const engine::Vec3 at = Core().cam->WorldToScreen(onField.Position());
        engine::TheInput().ReportDown({}, {at.x, at.y});
        engine::TheInput().ReportUp({});
        Frames(3);
    }
    void Back() {
        engine::TheInput().ReportKey(engine::kBackKey, true);
        Frames();
        engine::TheInput().ReportKey(engine::kBackKey, false);
        Frames(30);
    }
    bool ComesTo(Scenes scene) {
        return Until([scene] { return IsAt(scene); }, 30);
    }
};

}  // namespace game
