#include "engine/scene/reading/Calls.h"

#include "engine/scene/Entity.h"

namespace engine {
namespace {

void SkipSpaces(std::string_view& text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
}
// "Bomb, 3, 'hello, you'"
std::vector<Argument> ReadArguments(std::string_view text) {
    std::vector<Argument> arguments;
    for (SkipSpaces(text); !text.empty(); SkipSpaces(text)) {
        std::string_view one;
        if (const char quote = text[0]; quote == '\'' || quote == '"') {
            one = text.substr(1, text.find(quote, 1) - 1);
            text.remove_prefix(std::min(text.size(), one.size() + 2));
        } else {
            one = text.substr(0, text.find(','));
            text.remove_prefix(one.size());
            while (one.ends_with(' ')) one.remove_suffix(1);
        }
        arguments.emplace_back(std::string(one));
        text.remove_prefix(std::min(text.size(), text.find(',') == text.npos ? text.size() : text.find(',') + 1));
    }
    return arguments;
}

[[noreturn]] void Fail(std::string what) { throw std::invalid_argument(std::move(what)); }

}  // namespace

Component* FindComponent(const Entity& e, std::string_view name) {
    const auto sharp = name.find('#');
    const Type* type = FindType(name.substr(0, sharp));
    int number = sharp == name.npos ? 1 : std::atoi(name.data() + sharp + 1);
    for (Component* c : e.Components()) {
        if (type && c->GetType().Is(*type) && --number == 0) return c;
    }
    return nullptr;
}

std::size_t PathEnd(std::string_view text) {
    for (std::size_t at = text.find(':'); at != text.npos; at = text.find(':', at + 2)) {
        if (!text.substr(at).starts_with("::")) return at;
    }
    return text.npos;
}

Binding ReadCall(Entity& from, std::string_view text) {
    std::string_view call = text.substr(0, text.find('('));
    std::string_view way;
    if (const auto colon = PathEnd(call); colon != call.npos) {
        way = call.substr(0, colon);
        call.remove_prefix(colon + 1);
    }
    Entity* e = from.Find(way);
    if (!e) Fail("no object at " + std::string(way));
    const auto dot = call.find('.');
    const std::string_view name = call.substr(dot == call.npos ? 0 : dot + 1);

    Object* object = nullptr;
    const Member* method = nullptr;
    const auto look = [&](Object& o, const Type& type) {
        method = type.Method(name);
        if (method || dot != call.npos) object = &o;
    };
    if (dot == call.npos) {
        for (Component* c : e->Components()) {
            if (!method) look(*c, c->GetType());
        }
    } else if (const std::string_view owner = call.substr(0, dot); owner == TypeOf<Entity>().name) {
        look(*e, TypeOf<Entity>());
    } else if (Component* c = FindComponent(*e, owner)) {
        look(*c, c->GetType());
    } else {
        Fail("the object " + e->name + " has no " + std::string(owner));
    }
    if (!method)
        Fail(std::string(dot == call.npos ? e->name : call.substr(0, dot)) + " has no operation " + std::string(name));

    Binding binding{{dynamic_cast<void*>(object), object->Slot(), object->Life()}, method, {}};
    if (const auto open = text.find('('); open != text.npos) {
        if (!text.ends_with(')')) Fail("a bracket is not closed");
        binding.arguments = ReadArguments(text.substr(open + 1, text.size() - open - 2));
        if (binding.arguments.size() != method->arguments) {
            Fail(std::string(call) + " takes " + std::to_string(method->arguments) + " arguments");
        }
    }
    return binding;
}

}  // namespace engine
