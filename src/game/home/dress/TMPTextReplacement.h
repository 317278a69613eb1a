#pragma once
#include "engine/scene/Component.h"
#include "game/home/dress/TMPFontAssetDownloader.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// Changes the font of the label beside it in the languages for which TMPFontAssetDownloader fetches one. Until that has
// arrived, the label has the device's font for the language.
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
