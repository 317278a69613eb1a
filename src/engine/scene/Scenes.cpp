#include "engine/scene/Scenes.h"

#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/reading/Needs.h"
#include "engine/scene/reading/TreeReader.h"
#include "engine/time/FrameLoop.h"

namespace engine {
namespace {

std::optional<std::string> ReadScene(std::string_view name) {
    auto text = TheResources().Read("scenes/" + std::string(name), ".json");
    if (!text) LogError("there is no scene " + std::string(name));
    return text;
}

// Dormant root objects; none when the scene cannot be read.
std::vector<Entity*> Build(const std::string& scene, std::string_view text) {
    const std::string file = "scenes/" + scene + ".json";
    const std::string name = scene.substr(scene.rfind('/') + 1);
    Problems problems;
    std::vector<Entity*> roots;
    const auto add = [&](const Json& json, const std::string& place) {
        TreeReader reader(place, problems);
        if (Entity* root = reader.Read(json, name)) {
            root->KeepAlive(reader.Kept());
            roots.push_back(root);
        }
    };
    const Json json = ParseJson(text, problems, file);
    if (json.is_array()) {
        for (std::size_t i = 0; i < json.size(); ++i) add(json[i], file + ":/" + std::to_string(i));
    } else if (problems.empty()) add(json, file + ":");
    for (const Problem& p : problems) LogError(p.place + ": " + p.what);
    return roots;
}

}  // namespace

Scenes& TheScenes() {
    static PerRun<Scenes> scenes;
    return *scenes;
}

Scenes::Scenes() {
    TheAssets();
    TheFrameLoop().Add(Phase::SceneSwap, {this, &Scenes::Step});
}
bool Scenes::Has(std::string_view name) {
    return TheResources().Find("scenes/" + std::string(name), ".json").has_value();
}
Scene* Scenes::Find(std::string_view name) const {
    for (Scene* scene : TheWorld().AllScenes()) {
        if (scene->name == name) return scene;
    }
    return nullptr;
}

std::shared_ptr<SceneLoad> Scenes::Load(std::string name, SceneMode mode) {
    auto load = std::make_shared<SceneLoad>(std::move(name), mode);
    changes_.push_back({load, {}, {}});
    return load;
}
std::shared_ptr<SceneLoad> Scenes::LoadLater(std::string name, SceneMode mode) {
    auto load = std::make_shared<SceneLoad>(std::move(name), mode);
    Prepare(load);
    return load;
}
Task<> Scenes::Unload(std::string name) {
    changes_.push_back({nullptr, std::move(name), {}});
    return changes_.back().done.Task();
}
void Scenes::Expect(std::string name) {
    if (Expects(name) || !LoadsOverFrames()) return;
    const std::string path = "scenes/" + name;
    expected_.emplace(std::move(name), LoadNeeds(path, TheAssets().Labelled(path)));
}
Task<> Scenes::Prepare(std::shared_ptr<SceneLoad> load) {
    const auto text = ReadScene(load->name);
    load->progress_ = 0.5f;
    co_await NextFrame();
    while (Expects(load->name) && !expected_->needs.Done()) co_await NextFrame();
    co_await TimeForMore();
    if (text) load->roots_ = Build(load->name, *text);
    load->progress_ = 0.9f;
    if (LoadsOverFrames()) co_await BeforeShown()(load->roots_);
    co_await Until([load] { return load->mayActivate; });
    changes_.push_back({load, {}, {}});
}

void Scenes::Step() {
    for (const Change& change : std::exchange(changes_, {})) {  // what is asked for meanwhile waits for the next frame
        if (change.load) Activate(*change.load);
        else {
            if (Scene* scene = Find(change.unload)) End(*scene);
            else LogWarning("no such scene is loaded: " + change.unload);
            change.done.Complete();
        }
    }
}
void Scenes::Activate(SceneLoad& load) {
    World& world = TheWorld();
    if (load.progress_ == 0) {
        if (const auto text = ReadScene(load.name)) load.roots_ = Build(load.name, *text);
    }
    load.progress_ = 1;
    if (load.roots_.empty()) return load.done_.Complete();  // what is there stays

    const std::vector<Scene*> before = world.AllScenes();
    Scene& scene = world.AddScene(load.name);
    if (load.mode == SceneMode::Single) {
        for (Scene* old : before) End(*old);
        world.SetActiveScene(scene);
    }
    const Ref<Entity> first = load.roots_.front();
    world.Awaken(load.roots_, scene);
    known_.insert(&scene);
    loaded(scene, load.mode);
    load.done_.Complete(first);
}
void Scenes::End(Scene& scene) {
    const std::string name = scene.name;
    TheWorld().RemoveScene(scene);
    if (known_.erase(&scene) != 0) unloaded(name);  // the world's own first scene was never announced
}

}  // namespace engine
