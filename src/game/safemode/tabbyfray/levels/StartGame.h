#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Stands in the home scene: prepares the cat game on the first visit, and opens its main panel.
class StartGame final : public engine::Component {
public:
    static void Prepare();  // loads the tables and what the levels count on
    DESCRIBED(StartGame)

private:
    void OnFirstFrame() override { Start(Run()); }
    static engine::Routine Run();
    static engine::Routine Download(std::string address);
};

}  // namespace game::tabbyfray
