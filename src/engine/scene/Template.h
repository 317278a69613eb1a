#pragma once
// Trees of objects from data: resources/templates/PATH.json.
//
//     { "name": "Card", "position": [0, 2], "Panel": { "sprite": "pictures/frames/card" },
//       "children": [
//         { "name": "Title", "active": false, "Label": { "text": "Hello" } },
//         { "template": "templates/ui/Button", "name": "Play",
//           "Button": { "label": "../Title", "clicked": ["..:Card.Choose(Bomb, 3)", "..:Card.Close"] },
//           "overrides": { "Icon/Glow": { "active": false }, "Text": { "Label": { "text": "Play" } } } } ] }
//
// Capitalised keys are components, the others belong to the object; "Sound#2" is a second one of its type.
// A component is written without the outermost namespace: game::Card is "Card", game::tamborel::Card "tamborel::Card".
// References are paths from the object that holds them ("Icon/Glow", "..", "/Title"), "path:Sound#2" where one of
// several is meant, "@templates/ui/Row" for another template or a component of it, and names for assets, with their
// type ("Sprite:pictures/icons/play") where any Object may stand.
// An event calls methods; without arguments they get its own value.
#include "engine/scene/Entity.h"
#include "engine/scene/World.h"

namespace engine {

// A dormant tree: its objects can be read and written, no hook of theirs ever runs.
class Template final : public Object {
public:
    Template(std::string path, Entity& root) : path_(std::move(path)), root_(root) {}
    ~Template() override;
    const std::string& Path() const { return path_; }
    Entity& Root() const { return *root_; }

    // Null when it cannot be read; whatever is wrong with it is in the log, with the file and the place in it.
    static Template* Load(const std::string& path);
    static std::unique_ptr<Template> Read(std::string_view text, std::string path);

private:
    std::string path_;
    Ref<Entity> root_;
};

inline Entity& Copy(
    const Template& source, Entity* parent = nullptr, FunctionRef<void(Entity&)> prepare = [](Entity&) {}) {
    return TheWorld().Copy(source.Root(), parent, prepare);
}

}  // namespace engine
