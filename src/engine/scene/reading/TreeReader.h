#pragma once
#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/scene/Entity.h"

namespace engine {

struct Binding;

// Builds a dormant tree from JSON: first all objects and components, then their fields, so that every reference finds
// what it leads to.
class TreeReader {
public:
    TreeReader(std::string_view file, Problems& problems) : file_(file), problems_(problems) {}
    Entity* Read(const Json& json, std::string_view nameWhenNone);
    // The fields of anything else that refers to assets and templates only.
    void ReadFields(const Type& type, void* record, const Json& json);
    // What the references keep alive.
    std::shared_ptr<const void> Kept();

private:
    using Place = std::string;
    struct Fields {
        Component* component;
        const Json* json;
        Place place;
    };
    void Build(Entity& e, const Json& json, const Place& place);
    void BuildChildren(Entity& e, const Json& json, const Place& place);
    void Override(Entity& e, const Json& json, const Place& place);
    void AddComponent(Entity& e, const std::string& key, const Json& json, const Place& place);
    void SetProperty(Entity& e, const std::string& key, const Json& json, const Place& place);
    Entity* Nested(const Json& json, Entity* parent, const Place& place);

    void Refer(Entity* from, const Type& type, void* to, const Json& json, std::string_view place);
    RawRef Target(Entity* from, std::string_view wanted, std::string_view path, std::string_view place);
    RawRef TargetIn(Entity& tree, std::string_view wanted, std::string_view component, std::string_view place);
    void Bind(Entity& from, EventBase& event, const Json& json, std::string_view place);
    void Keep(std::shared_ptr<const void> asset);
    void Say(std::string_view place, std::string what) { problems_.push_back({std::string(place), std::move(what)}); }

    std::string file_;
    Problems& problems_;
    std::vector<Fields> fields_;
    std::shared_ptr<std::vector<std::shared_ptr<const void>>> kept_;
};

}  // namespace engine
