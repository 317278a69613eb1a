#include "engine/scene/Template.h"

#include <fstream>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/scene/Assets.h"
#include "engine/scene/reading/TreeReader.h"

namespace engine {

static const bool known = LoadsAssets<Template, &Template::Load, [](Template& t) { delete &t; }>();

Template::~Template() {
    if (root_) Destroy(*root_);
}

Template* Template::Load(const std::string& path) {
    const std::string file = TheAssets().File(path, ".json");
    if (file.empty()) return nullptr;
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return Read(text.view(), path).release();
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
