#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/ReadyToShow.h"
#include "game/ui/states/VisualState.h"

namespace engine {
class Label;
}

namespace game {

// Beside a label: says its text in the player's language, and says it anew when another one is chosen.
//
//     "Label": { "style": "heading" }, "NewUILocalize": { "key": "loading.retry" }
class NewUILocalize : public engine::Component, public IVisualStateListener, public engine::IFirstText {
public:
    std::string key;             // none: what the label says at first
    std::string defaultText;     // for a key without a text
    std::string additionalText;  // behind it
    bool isBold = false, isItalic = false, toUpper = false;

    void SetValue(std::string_view value);  // shows this one; an empty text changes nothing
    void OnLocalize();                      // the key's text again
    void OnVSChange() override { OnLocalize(); }
    std::string FirstText() const override;
    DESCRIBED(NewUILocalize, key, defaultText, additionalText, isBold, isItalic, toUpper, SetValue, OnLocalize)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    engine::Label& Text();
    std::string TextOfKey() const;
    engine::Ref<engine::Label> lbl_;
    bool mStarted_ = false;
};

}  // namespace game
