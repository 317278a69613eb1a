#include "engine/scene/reading/Needs.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "engine/time/LongFrames.h"
#include "engine/time/Workers.h"

namespace engine {
namespace {

// All loading for later shares one allowance of processor time in each frame, from which goes what the frame has done
// before: one that has much to do itself loads nothing, unless the last few were like that, too. The allowance is a
// little larger in long frames, so that a slow machine is not ready much later.
bool HasTimeForLater() {
    constexpr double kLeast = 3, kMost = 4, kShare = 0.2;  // milliseconds, and of the last frame
    constexpr std::uint64_t kFewFrames = 3;
    static PerRun<std::uint64_t> last;  // frame that loaded something
    const double busy = TheLongFrames().Busy();
    const std::uint64_t frame = TheClock().frame;
    const bool has = *last != frame ? busy < kMost || frame - *last > kFewFrames
                                    : busy < std::clamp(kShare * 1000 * TheClock().unscaledDelta, kLeast, kMost);
    if (has) *last = frame;
    return has;
}

// What data that names such a file wants.
std::string_view TypeOfFile(std::string_view file) {
    static constexpr std::pair<std::string_view, std::string_view> types[] = {
        {".png", "Sprite"}, {".jpg", "Sprite"}, {".ogg", "Clip"}, {".mp3", "Clip"}, {".wav", "Clip"}};
    const auto found = std::ranges::find_if(types, [&](const auto& type) { return file.ends_with(type.first); });
    return found == std::end(types) ? std::string_view() : found->second;
}

class Search {
public:
    explicit Search(const Resources& resources) : resources_(resources) {}
    void Read(const std::string& path) { Walk(Parse(path), false); }
    void Name(std::string_view name, bool isTemplate) {
        if (name.starts_with('@')) {
            isTemplate = true;
            name.remove_prefix(1);
        }
        if (name.find('/') == name.npos || !known_.emplace(name).second) return;
        if (isTemplate) {
            Read(std::string(name));
            found.push_back({NameOf<Template>(), std::string(name)});
        } else if (const auto file = resources_.Find(name)) {
            const std::string_view type = TypeOfFile(*file);
            if (!type.empty()) found.push_back({type, std::string(name)});
            else if (file->ends_with(".json")) ReadRecord(std::string(name));
        }
    }
    void Record(const std::string& name) {
        Read(name);
        found.push_back({NameOf<Asset>(), name});
    }
    std::vector<Need> found;

private:
    Json Parse(const std::string& path) const {
        const auto file = resources_.Find(path, ".json");
        if (!file) return {};
        std::ostringstream text;
        text << std::ifstream(*file).rdbuf();
        Problems problems;  // told when it is really read
        return ParseJson(text.view(), problems);
    }
    void ReadRecord(const std::string& name) {  // unless it is something else that is only named
        const Json json = Parse(name);
        const Type* type = json.is_object() && json.size() == 1 ? FindType(json.begin().key()) : nullptr;
        if (!type || !type->Is(TypeOf<Asset>())) return;
        Walk(json, false);
        found.push_back({NameOf<Asset>(), name});
    }
    void Walk(const Json& json, bool isTemplate) {
        if (json.is_string()) return Name(json.get_ref<const std::string&>(), isTemplate);
        if (!json.is_structured()) return;
        for (const auto& [key, value] : json.items()) Walk(value, json.is_object() && key == "template");
    }
    const Resources& resources_;
    std::set<std::string, std::less<>> known_;
};

}  // namespace

std::vector<Need> NeedsOf(const Resources& resources, const std::string& scene,
                          const std::vector<std::string>& others) {
    Search search(resources);
    search.Read(scene);
    for (const std::string& name : others) {
        const auto file = resources.Find(name);
        const bool isTemplate = name.starts_with("templates/") || name.starts_with("themes/");
        if (file && file->ends_with(".json") && !isTemplate) search.Record(name);
        else search.Name(name, isTemplate);
    }
    return std::move(search.found);
}

Task<std::shared_ptr<const void>> LoadNeeds(std::string path, std::vector<std::string> others) {
    const std::vector<Need> needs = co_await TheWorkers().Run(
        [&resources = TheResources(), path, others] { return NeedsOf(resources, path, others); });
    const auto kept = std::make_shared<std::vector<std::shared_ptr<Object>>>();
    for (const Need& need : needs) {
        while (!HasTimeForLater()) co_await NextFrame();
        kept->push_back(TheAssets().Keep(need.type, need.name));
    }
    co_return kept;
}

Task<> TimeForMore() {
    constexpr double kMuch = 2;  // milliseconds of this frame
    constexpr int kFewFrames = 3;
    for (int i = 0; i < kFewFrames && LoadsOverFrames() && TheLongFrames().Busy() > kMuch; ++i) co_await NextFrame();
}

Preparation& BeforeShown() {
    static Preparation preparation = [](std::vector<Entity*>) -> Task<> { co_return; };
    return preparation;
}

bool& LoadsOverFrames() {
    static PerRun<bool> loads;
    return *loads;
}

}  // namespace engine
