#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Entity.h"

namespace game {

struct InjectableAttribute;

// A component of a template that needs things of the scene it is put into. They are there by its first frame.
//
//     std::vector<InjectableAttribute> Injectables() override {
//         return {{"_progressBar", _progressBar, "_progressBar"}, {"_camera", _camera}};
//     }
class IInjectable {
public:
    virtual ~IInjectable() = default;
    virtual std::vector<InjectableAttribute> Injectables() = 0;
};

struct DependencyInjector {
    using Dependencies = engine::OrderedMap<std::string, engine::Ref<engine::Object>>;

    // A field for which there is nothing stays as it is, with a warning in the log.
    static void InjectInto(engine::Entity& target, const Dependencies& dependencies);  // not into its children
    static void InjectInto(engine::Component& target, const Dependencies& dependencies);

    // The thing itself when it is exactly a T; of an object, its first component that is one.
    template <class T>
    static T* FindMatchingDependency(engine::Object* dependency) {
        if (dependency && typeid(*dependency) == typeid(T)) return dynamic_cast<T*>(dependency);
        const auto* object = dynamic_cast<engine::Entity*>(dependency);
        return object ? object->Get<T>() : nullptr;
    }
};

// One field to be filled: from what stands under its key, or without a key from the first thing that fits.
struct InjectableAttribute {
    template <class T>
    InjectableAttribute(std::string_view name, engine::Ref<T>& field, std::string_view key = {})
        : fieldName(name), typeName(engine::NameOf<T>()), Key(key) {
        fill = [&field](engine::Object* dependency) {
            T* found = DependencyInjector::FindMatchingDependency<T>(dependency);
            if (found) field = found;
            return found != nullptr;
        };
    }
    std::string_view fieldName, typeName, Key;
    std::function<bool(engine::Object* dependency)> fill;  // false when it does not fit
};

}  // namespace game
