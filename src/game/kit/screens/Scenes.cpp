#include "game/kit/screens/Scenes.h"

namespace game {

engine::Table<engine::EnumName> NamesOf(Scenes) {
#define SCENE(name, number) {#name, number},
    static constexpr engine::EnumName names[] = {SCENES(SCENE)};
#undef SCENE
    return {names, std::size(names)};
}

}  // namespace game
