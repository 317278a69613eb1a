#include "engine/draw/TextRenderer.h"
#include "game/ui/LocalizationData.h"

namespace game {

// Writes a text in the player's language into the world text beside it.
class WorldWords : public engine::Component {
public:
    std::string key;
    DESCRIBED(WorldWords, key)

private:
    void OnEnabled() override { Owner().Get<engine::TextRenderer>()->text = LocalizationData::Get(key); }
};

}  // namespace game
