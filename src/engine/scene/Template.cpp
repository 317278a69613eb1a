#include "engine/scene/Template.h"

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/reading/TreeReader.h"

namespace engine {

AT_LOAD(LoadsAssets<Template, &Template::Load, [](Template& t) { delete &t; }>());

Template::~Template() {
    if (root_) Destroy(*root_);
}

Template* Template::Load(const std::string& path) {
    const auto text = TheResources().Read(path, ".json");
    return text ? Read(*text, path).release() : nullptr;
}
std::unique_ptr<Template> Template::Read(std::string_view text, std::string path) {
    Problems problems;
    const std::string file = path + ".json";
    const Json json = ParseJson(text, problems, file);
    Entity* root = nullptr;
    if (problems.empty()) {
        TreeReader reader(file, problems);
        root = reader.Read(json, "");
        if (root) root->KeepAlive(reader.Kept());
    }
    for (const Problem& p : problems) LogError(p.place + ": " + p.what);
    return root ? std::make_unique<Template>(std::move(path), *root) : nullptr;
}

}  // namespace engine
