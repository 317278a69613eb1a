#include "engine/scene/reading/TreeReader.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/scene/reading/Bases.h"
#include "engine/scene/reading/Calls.h"

namespace engine {
namespace {

bool IsComponent(const std::string& key) { return (key[0] >= 'A' && key[0] <= 'Z') || key.find("::") != key.npos; }

}  // namespace

// ---------------------------------------------------------------- objects and components
Entity* TreeReader::Read(const Json& json, std::string_view nameWhenNone) {
    const Place place = file_ + ":";
    if (!json.is_object()) return Say(place, std::string("expected an object, found ") + json.type_name()), nullptr;
    Entity* root =
        json.contains("template") ? Nested(json, nullptr, place) : &TheWorld().CreateDormant(std::string(nameWhenNone));
    if (!root) return nullptr;
    if (!json.contains("name") && !nameWhenNone.empty()) root->name = nameWhenNone;
    Build(*root, json, place);
    for (const Fields& f : fields_) {
        Entity& owner = f.component->Owner();
        ReadValue(
            f.component->GetType(), dynamic_cast<void*>(f.component), *f.json, problems_,
            [&](const Type& type, void* to, const Json& value, std::string_view where) {
                Refer(&owner, type, to, value, where);
            },
            f.place);
    }
    fields_.clear();
    return root;
}
void TreeReader::ReadFields(const Type& type, void* record, const Json& json) {
    ReadValue(
        type, record, json, problems_,
        [&](const Type& t, void* to, const Json& value, std::string_view where) {
            Refer(nullptr, t, to, value, where);
        },
        file_ + ":/" + std::string(type.name));
}

void TreeReader::Build(Entity& e, const Json& json, const Place& place) {
    for (const auto& [key, value] : json.items()) {
        const Place here = place + "/" + key;
        if (key.empty()) Say(place, "a key without a name");
        else if (IsComponent(key)) AddComponent(e, key, value, here);
        else if (key == "children") BuildChildren(e, value, here);
        else if (key == "overrides") Override(e, value, here);
        else if (key != "template") SetProperty(e, key, value, here);
    }
}
void TreeReader::BuildChildren(Entity& e, const Json& json, const Place& place) {
    if (!json.is_array()) return Say(place, std::string("expected a list, found ") + json.type_name());
    for (std::size_t i = 0; i < json.size(); ++i) {
        const Json& node = json[i];
        const Place here = place + "/" + std::to_string(i);
        if (!node.is_object()) {
            Say(here, std::string("expected an object, found ") + node.type_name());
            continue;
        }
        Entity* child = node.contains("template") ? Nested(node, &e, here) : &TheWorld().CreateDormant("Entity", &e);
        if (child) Build(*child, node, here);
    }
}
void TreeReader::Override(Entity& e, const Json& json, const Place& place) {
    if (!json.is_object()) return Say(place, std::string("expected an object, found ") + json.type_name());
    for (const auto& [path, value] : json.items()) {
        Entity* inside = e.Find(path);
        if (!inside) Say(place, "no object at " + path);
        else if (value.is_null()) Destroy(*inside);
        else if (value.is_object()) Build(*inside, value, place + "/" + path);
        else Say(place, std::string("expected an object, found ") + value.type_name());
    }
}
Entity* TreeReader::Nested(const Json& json, Entity* parent, const Place& place) {
    const Json& name = json["template"];
    if (!name.is_string()) return Say(place, "a template is given by its name"), nullptr;
    const auto asset = TheAssets().Keep(NameOf<Template>(), name.get_ref<const std::string&>());
    if (!asset) return Say(place, "no template " + name.get<std::string>()), nullptr;
    return &TheWorld().CopyDormant(static_cast<Template&>(*asset).Root(), parent);
}
void TreeReader::AddComponent(Entity& e, const std::string& key, const Json& json, const Place& place) {
    const Type* type = FindType(std::string_view(key).substr(0, key.find('#')));
    if (!type || !type->Is(TypeOf<Component>())) return Say(place, "no such component");
    Component* component = FindComponent(e, key);  // of a nested template
    if (json.is_null()) {
        if (component) Destroy(*component);
        return;
    }
    if (!component && !type->create) return Say(place, "it is only a base for others");
    fields_.push_back({component ? component : &e.Add(*type), &json, place});
}
void TreeReader::SetProperty(Entity& e, const std::string& key, const Json& json, const Place& place) {
    if (key == "active") {
        if (json.is_boolean()) e.SetActive(json.get<bool>());
        else Say(place, std::string("expected true or false, found ") + json.type_name());
        return;
    }
    std::size_t hint = 0;
    const Member* property = TypeOf<Entity>().FieldByKey(key, hint);
    if (!property) return Say(place, "objects have no such property");
    property->Change(&e, [&](void* to) {
        ReadValue(
            property->type(), to, json, problems_, [](const Type&, void*, const Json&, std::string_view) {}, place);
    });
}

// ---------------------------------------------------------------- references
void TreeReader::Refer(Entity* from, const Type& type, void* to, const Json& json, std::string_view place) {
    if (type.kind == TypeKind::Event) {
        if (!from) return Say(place, "only objects have bindings");
        auto& event = *static_cast<EventBase*>(to);
        event.ClearBindings();
        if (!json.is_array()) return Bind(*from, event, json, place);
        for (const Json& one : json) Bind(*from, event, one, place);
        return;
    }
    auto& ref = *static_cast<RawRef*>(to);
    ref = {};
    if (json.is_null()) return;
    if (!json.is_string()) return Say(place, std::string("expected a path, found ") + json.type_name());
    ref = Target(from, type.target, json.get_ref<const std::string&>(), place);
}
static RawRef RawOf(Object& object, void* as) { return {as, object.Slot(), object.Life()}; }

RawRef TreeReader::Target(Entity* from, std::string_view wanted, std::string_view path, std::string_view place) {
    std::string_view kind = wanted;
    if (const auto colon = path.find(':'); wanted == NameOf<Object>() && Assets::IsKind(path.substr(0, colon))) {
        kind = path.substr(0, colon);
        path.remove_prefix(std::min(path.size(), colon + 1));
    }
    if (Assets::IsKind(kind)) {
        const auto asset = TheAssets().Keep(kind, path);
        void* as = asset ? FindBase(*asset, wanted) : nullptr;
        if (!as) return Say(place, "no " + std::string(wanted) + " called " + std::string(path)), RawRef();
        Keep(asset);
        return RawOf(*asset, as);
    }
    if (path.starts_with('@')) {
        const auto asset = TheAssets().Keep(NameOf<Template>(), path.substr(1));
        if (!asset) return Say(place, "no template " + std::string(path.substr(1))), RawRef();
        Keep(asset);
        return TargetIn(static_cast<Template&>(*asset).Root(), wanted, {}, place);
    }
    const std::string_view way = path.substr(0, PathEnd(path));
    Entity* e = from ? from->Find(way) : nullptr;
    if (!e) return Say(place, "no object at " + std::string(way)), RawRef();
    return TargetIn(*e, wanted, path.substr(std::min(path.size(), way.size() + 1)), place);
}
RawRef TreeReader::TargetIn(Entity& e, std::string_view wanted, std::string_view component, std::string_view place) {
    if (wanted == NameOf<Entity>()) return RawOf(e, &e);
    if (wanted == NameOf<Object>() && component.empty()) return RawOf(e, static_cast<Object*>(&e));
    if (!component.empty()) {
        Component* c = FindComponent(e, component);
        if (void* as = c ? FindBase(*c, wanted) : nullptr) return RawOf(*c, as);
    } else {
        for (Component* c : e.Components()) {
            if (void* as = FindBase(*c, wanted)) return RawOf(*c, as);
        }
    }
    return Say(place, "the object " + e.name + " has no " + std::string(component.empty() ? wanted : component)),
           RawRef();
}

// "path:Component.Method(arguments)"
void TreeReader::Bind(Entity& from, EventBase& event, const Json& json, std::string_view place) {
    if (!json.is_string()) return Say(place, std::string("expected a call, found ") + json.type_name());
    try {
        event.Bind(ReadCall(from, json.get_ref<const std::string&>()));
    } catch (const std::invalid_argument& wrong) { Say(place, wrong.what()); }
}

void TreeReader::Keep(std::shared_ptr<const void> asset) {
    if (!kept_) kept_ = std::make_shared<std::vector<std::shared_ptr<const void>>>();
    kept_->push_back(std::move(asset));
}
std::shared_ptr<const void> TreeReader::Kept() { return kept_; }

}  // namespace engine
