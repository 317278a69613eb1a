#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class Label;
}

namespace game::merrowin {

// Keeps the best result of each song, in pearls, as soon as a play is over, and names the song on the result.
class MerrowinResult final : public engine::Component {
public:
    static constexpr const char* kSaves = "merrowin";  // folder of its userdata.json
    engine::Ref<engine::Label> title;
    std::vector<engine::Ref<engine::Entity>> hiddenAtEnd;
    DESCRIBED(MerrowinResult, title, hiddenAtEnd)

private:
    void OnCreated() override;
    void OnGameEnd(const safemode::EventData& data);
};

}  // namespace game::merrowin
