#pragma once
#include <fstream>

#include "../TestRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "game/app/stack/SSSceneManager.h"

namespace game {

inline std::string told, heard;

class ToldScreen : public SSController {
public:
    DESCRIBED(ToldScreen)
    void OnSet(const engine::Any& data) override { Tell("Set(" + data.Or<std::string>("") + ")"); }
    void OnShow() override { Tell("Show"); }
    void OnHide() override { Tell("Hide"); }
    void OnEnableFS() override { Tell("Enable"); }
    void OnFocus(bool isFocus) override { Tell(isFocus ? "Focus" : "Blur"); }

private:
    void Tell(const std::string& what) const { told += Owner().name + "." + what + " "; }
};
class HeardStack : public SSSceneManager {
    DESCRIBED(HeardStack)
    void PlayBGM(const std::string& bgmName) override { heard += bgmName + " "; }
    void StopBGM() override { heard += "- "; }
};

// A scene stack with scenes that the test writes.
struct SceneStack : TestRun {
    SceneStack() {
        [[maybe_unused]] static const bool known =
            engine::RegisterType<ToldScreen>() && engine::RegisterType<HeardStack>();
        told = heard = "";
        std::filesystem::create_directories(folder + "/scenes");
        for (const char* name : {"Home", "Other", "Added", "Top"}) Write(name, R"("ToldScreen": {})");
        for (const char* name : {"Gift", "Question", "Third"}) Write(name, R"("ToldScreen": {}, "PopupMotion": {})");
        Write("Manager",
              R"("HeardStack": { "m_LoadingSceneName": "Loading", "shieldTemplate": "@templates/app/Shield" })");
        engine::TheScenes().Load("Manager");
        Frames(3);
    }
    void Write(const std::string& scene, const std::string& parts) const {
        std::ofstream(folder + "/scenes/" + scene + ".json") << R"({ "Canvas": {}, "SSRoot": {}, )" + parts + "}";
        engine::TheAssets().AddFolder(folder);  // so that it is looked through anew
    }
    std::string Told() {
        Frames(90);
        return std::exchange(told, "");
    }
    static SSSceneManager& Stack() { return *SSSceneManager::Instance(); }
    static int OrderOf(const std::string& scene) { return Stack().GetRoot(scene)->Get<engine::Canvas>()->sortingOrder; }
};

}  // namespace game
