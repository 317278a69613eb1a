#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
}

namespace game {

struct Message;

// Beside a label: gives it the font that the player's language is written in, and keeps its texts short.
class TextTov : public Listener {
public:
    static std::string& currentFont();  // empty until GameSettingInitial has chosen one

    bool _isUseGameInitFont = true;  // the label follows currentFont
    int limitChar = 0;               // longer texts end in three dots; up to 3: no limit

    void SetText(const std::string& text);
    bool isSetToFontBold() const;  // a bold label in a language whose signs need a font of their own
    void OnChangeFont(const std::string& newFont);
    void LimitCharTest() { SetText("Limit CharLimit CharLimit CharLimit Char"); }
    DESCRIBED(TextTov, _isUseGameInitFont, limitChar, SetText, LimitCharTest)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnLanguageChanged(const Message&) { FollowLanguage(); }
    void FollowLanguage();
    void SetBold(const std::string& font);

    engine::Ref<engine::Label> label_;
    int savedWeight_ = 0;
};

}  // namespace game
