#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/World.h"
#include "engine/time/Task.h"

namespace engine {

enum class SceneMode : std::uint8_t { Single, Additive };  // in place of all others, or beside them

// A load under way. Its progress rests at 0.9 until the scene may come to life.
class SceneLoad {
public:
    SceneLoad(std::string n, SceneMode m) : name(std::move(n)), mode(m) {}
    const std::string name;
    const SceneMode mode;
    bool mayActivate = true;
    float Progress() const { return progress_; }  // 1 when done
    bool Done() const { return done_.Done(); }
    // The scene's first root object once all of it lives; absent when it could not be read.
    Task<Ref<Entity>> Root() const { return done_.Task(); }

private:
    friend class Scenes;
    float progress_ = 0;
    TaskSource<Ref<Entity>> done_;
    std::vector<Entity*> roots_;  // dormant until then
};

// Scenes by name, from resources/scenes/NAME.json: one root object written like a template, or a list of them. A root
// object without a name gets the scene's.
//
// Scenes change after the frame's last step, never within the call: old objects end, `unloaded`, new ones are created
// and enabled, `loaded`; their first frames come with the next one.
class Scenes {
public:
    Scenes();
    std::shared_ptr<SceneLoad> Load(std::string name, SceneMode mode = SceneMode::Single);       // with this frame
    std::shared_ptr<SceneLoad> LoadLater(std::string name, SceneMode mode = SceneMode::Single);  // over frames
    Task<> Unload(std::string name);
    // Somebody will soon load it: from the next frames on this loads what the scene is made of, a little in each, and
    // keeps that until another scene is expected. Without it, all is loaded in the frame that builds the scene.
    // LoadLater waits until all of it is there. Without a window this does nothing.
    //
    // What its code loads by name is found by a label like the scene's path: "scenes/GamePlay".
    void Expect(std::string name);
    bool Expects(std::string_view name) const { return expected_ && expected_->name == name; }
    static bool Has(std::string_view name);    // there is such a file
    Scene* Find(std::string_view name) const;  // a loaded one

    Event<Scene&, SceneMode> loaded;
    Event<const std::string&> unloaded;  // its name: the scene itself is gone

private:
    struct Change {
        std::shared_ptr<SceneLoad> load;  // none: a scene is to go
        std::string unload;
        TaskSource<> done;
    };
    Task<> Prepare(std::shared_ptr<SceneLoad> load);
    void Step();
    void Activate(SceneLoad& load);
    void End(Scene& scene);
    std::vector<Change> changes_;
    struct Expected {
        std::string name;
        Task<std::shared_ptr<const void>> needs;  // keeps what was loaded for it in memory
    };
    std::optional<Expected> expected_;
    std::set<const Scene*> known_;  // those that `loaded` has announced
};

Scenes& TheScenes();

}  // namespace engine
