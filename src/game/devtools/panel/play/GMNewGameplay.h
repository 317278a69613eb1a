#pragma once
#include "engine/scene/Component.h"

namespace engine {
class TextField;
class Toggle;
}  // namespace engine

namespace game {

struct NewGameplayConfig;

// The page that says who gets new kinds of tiles: each from a number of songs on.
class GMNewGameplay : public engine::Component {
public:
    struct Row {
        engine::Ref<engine::Toggle> toggle;
        engine::Ref<engine::TextField> uniqueSong;
        DESCRIBED(Row, toggle, uniqueSong)
    };
    engine::Ref<engine::Toggle> generalTogge;
    std::vector<Row> features;  // in the order of the table in GMNewGameplay.cpp
    void GM_NewGameplayButtonSave();
    void GM_NewGameplayButtonReset();
    DESCRIBED(GMNewGameplay, generalTogge, features, GM_NewGameplayButtonSave, GM_NewGameplayButtonReset)

private:
    void OnEnabled() override;
};

}  // namespace game
