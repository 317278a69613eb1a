#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/config/DeveloperSwitches.h"

namespace game {

// The page that has the next start of the ad layer open the networks' own test suite.
class GM_IronSourceTestSuite : public engine::Component {
public:
    engine::Ref<engine::Label> text;
    void OnToggle() const {
        developer::Switch(developer::kIronSourceTest, !IsOn());
        UpdateText();
    }
    DESCRIBED(GM_IronSourceTestSuite, text, OnToggle)

private:
    static bool IsOn() { return developer::Has(developer::kIronSourceTest); }
    void OnEnabled() override { UpdateText(); }
    void UpdateText() const { text->text = std::string("IronSource Test: ") + (IsOn() ? "ON" : "OFF"); }
};

}  // namespace game
