#pragma once
#include "engine/scene/Component.h"
#include "game/home/dress/TMPFontAssetDownloader.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// Beside a label: gives it that font in those languages, or, until it is there, a TextTov, which takes the language's
// font of the device.
class TMPTextReplacement : public engine::Component {
public:
    std::string customFontAfterReplaced;
    bool shouldBoldAfterReplaced = false, dontReplaceFont = false;

    bool ShouldReplace() const { return !dontReplaceFont && TMPFontAssetDownloader::ShouldLoadFont(); }
    void CheckReplace() const;
    DESCRIBED(TMPTextReplacement, customFontAfterReplaced, shouldBoldAfterReplaced, dontReplaceFont, CheckReplace)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    engine::Routine DelayTranslate() const;
    MessageSubscriptions messages_;
};

}  // namespace game
