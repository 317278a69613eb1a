#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

struct Message;

// Beside a label: gives it the font that the player's language is written in, and keeps its texts short. All scripts
// can be read without it; with it, Chinese and Japanese each have their own form of the signs they share.
class TextTov : public engine::Component {
public:
    bool _isUseGameInitFont = true;  // it follows the language
    int limitChar = 0;               // longer texts end in three dots; none up to 3
    void SetText(const std::string& text);
    static std::string_view FontOf(std::string_view language);  // empty: that of the style
    DESCRIBED(TextTov, _isUseGameInitFont, limitChar, SetText)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLanguageChanged(const Message& message);
    void FollowLanguage();
    engine::Ref<engine::Label> label_;
    std::string ownFont_;
};

}  // namespace game
