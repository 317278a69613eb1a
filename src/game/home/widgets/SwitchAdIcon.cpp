/*
 * When isEnabled is set, creation shows newAd or oldAd according to one remote flag; otherwise
 * both stay as the scene has them. Captions change only through ChangeButtonText.
 */
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"

namespace game {

// Chooses between the icons of a video button, as the configuration says.
class SwitchAdIcon : public engine::Component {
public:
    std::vector<engine::Ref<engine::Label>> _lbTexts;
    engine::Ref<engine::Entity> oldAd, newAd;
    bool isEnabled = false;

    void ChangeButtonText(std::string text) const {
        for (const auto& label : _lbTexts) label->text = text;
    }
    DESCRIBED(SwitchAdIcon, _lbTexts, oldAd, newAd, isEnabled, ChangeButtonText)

private:
    void OnCreated() override {
        if (!isEnabled) return;
        // Read once on creation, so a later change of the flag doesn't reach a component that
        // already exists.
        const bool isNew = ConfigManager::Instance().GameConfigsFrb().IconPlayAdsWithoutAdsLabel;
        ShowIfSet(newAd, isNew);
        ShowIfSet(oldAd, !isNew);
    }
};

}  // namespace game
