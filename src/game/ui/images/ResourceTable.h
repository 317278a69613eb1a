#pragma once
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Assets.h"

namespace game {

// The built-in table so/NAME, where NAME is that of its type. It is looked for once a run; null when there is none.
template <class T>
T* ResourceTable() {
    static engine::PerRun<std::optional<engine::Ref<T>>> table;
    if (!*table) {
        const std::string name(engine::TypeOf<T>().name);
        const bool exists = !engine::TheAssets().File("so/" + name, ".json").empty();
        if (!exists) engine::LogWarning("Resources not found: " + name);
        *table = exists ? engine::TheAssets().Load<T>("so/" + name) : nullptr;
    }
    return (*table)->Get();
}

// The entry of a table's list with that id, or null.
template <class Styles>
auto* FindStyle(Styles& styles, const std::string& id) {
    const auto found = std::ranges::find(styles, id, &Styles::value_type::id);
    return found == styles.end() ? nullptr : &*found;
}

}  // namespace game
